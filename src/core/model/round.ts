// Rounding as people do it: halves away from zero, judged on the number as it is written.

/** Moves the decimal point of the written number, so that 1.005 becomes 100.5 and not 100.49999999999999. */
function shift(value: number, places: number): number {
  const [digits, exponent = '0'] = String(value).split('e');
  return Number(`${digits}e${Number(exponent) + places}`);
}

export function roundAway(value: number, decimals = 0): number {
  const size = Math.abs(value);
  const rounded = decimals === 0 ? Math.round(size) : shift(Math.round(shift(size, decimals)), -decimals);
  return value < 0 ? -rounded : rounded;
}
