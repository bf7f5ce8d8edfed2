// Long lists are gone through some at a time, so that nobody who asks for something else waits for them.

/**
 * Runs `next` at once, and again after whatever else came in meanwhile, until it gives false. Never throws: whoever began it
 * has long been answered.
 */
export async function inPortions(next: () => boolean): Promise<void> {
  try {
    while (next()) await new Promise((resolve) => setImmediate(resolve));
  } catch (error) {
    console.error('What was meant for many stopped halfway; the next start goes on:', error);
  }
}
