const kilobyte = 1024;
const megabyte = kilobyte ** 2;

/** In Latin digits and units, as phones write them; empty for a size that nobody knows. */
export function fileSizeText(bytes: number): string {
  if (bytes < 1) return '';
  if (bytes < kilobyte) return `${bytes} B`;
  return bytes < megabyte ? `${(bytes / kilobyte).toFixed(0)} KB` : `${(bytes / megabyte).toFixed(1)} MB`;
}
