import type { ReadableColor } from '#core/ui/theme/palette.ts';

/** By the type that the server gives a notification. */
export const toneOfType = (type: string): ReadableColor => {
  if (type === 'success' || type === 'warning') return type;
  return type === 'error' ? 'danger' : 'info';
};
