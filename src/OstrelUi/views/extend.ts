/**
 * Adds operations to a class of the framework's, before any screen exists. Their types stand beside them, in an interface
 * merged with the class: `declare module "../../framework/views/MobileVylUiView.ts"`.
 */
export function extend<T extends object>(
  viewClass: { prototype: T },
  operations: Partial<T> & ThisType<T>,
): void {
  for (const [name, value] of Object.entries(operations)) {
    Object.defineProperty(viewClass.prototype, name, { value, writable: true, configurable: true });
  }
}
