// Long lists are gone through some at a time, so that nobody who asks for something else waits for them.
import { hindranceIn } from '#server/store/database.ts';
import { passOver } from '#server/store/unwritable.ts';

/** While nothing can be written, it is tried again after so many ms. */
const pause = 5000;

/**
 * Runs `next` at once, and again after whatever else came in meanwhile, until it gives false. What could not be written is tried
 * once more: `next` leaves it in the list until then. Never throws: whoever began it has long been answered.
 */
export async function inPortions(next: () => boolean): Promise<void> {
  for (;;) {
    try {
      while (next()) await new Promise((resolve) => setImmediate(resolve));
      return;
    } catch (error) {
      if (!hindranceIn(error)) {
        console.error('What was meant for many stopped halfway; the next start goes on:', error);
        return;
      }
      passOver(error);
      await new Promise((resolve) => setTimeout(resolve, pause).unref());
    }
  }
}
