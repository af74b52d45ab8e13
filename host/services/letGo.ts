/** How often what is in memory of a user was let go. Who finds another number than when he began may be at another user's things. */

let count = 0;

export const timesLetGo = (): number => count;

export function noteLetGo(): void {
  count += 1;
}
