/**
 * Turns seconds into clock text, rounded and held between 0 and 99:59:59, so that the hours never
 * need a third digit.
 */
const longest = 100 * 3600 - 1;
const twoDigits = (part: number) => String(part).padStart(2, '0');

/** 75 seconds read 1:15, and 3725 read 1:02:05. */
export function timeLeftText(seconds: number): string {
  // Rounding comes before the split into parts: 59.6 becomes 60 and reads 1:00, not 0:60.
  const whole = Math.min(Math.max(Math.round(seconds), 0), longest);
  const [hours, minutes, rest] = [Math.floor(whole / 3600), Math.floor((whole % 3600) / 60), whole % 60];
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${twoDigits(rest)}` : `${minutes}:${twoDigits(rest)}`;
}
