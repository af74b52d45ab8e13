/** A position, moved in place. */
export class MobileVylUiPoint {
  X: number;
  Y: number;

  constructor(x: number, y: number) {
    this.X = x;
    this.Y = y;
  }

  /**
   * Points are moved in place, so whoever wants to keep a position past the next move needs a copy
   * of its own.
   */
  Clone(): MobileVylUiPoint {
    return new MobileVylUiPoint(this.X, this.Y);
  }

  IsEqual(other: MobileVylUiPoint): boolean {
    return this.X === other.X && this.Y === other.Y;
  }

  CalculateDistance(other: MobileVylUiPoint): number {
    return Math.hypot(this.X - other.X, this.Y - other.Y);
  }
}
