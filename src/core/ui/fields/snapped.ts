/** The whole step next to a value, or the very end. */
export function snapped(value: number, step: number, max: number): number {
  const whole = Math.round(value / step) * step;
  return whole > max || max - value < Math.abs(whole - value) ? max : whole;
}
