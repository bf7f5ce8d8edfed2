// Long work on many records, a few milliseconds at a time, so that taps and drawing never wait for it.
const slice = 6;

const breathe = () => new Promise((go) => setTimeout(go));

/** False when it was called off half-way. */
export async function inSlices<T>(items: readonly T[], work: (item: T) => void, isWanted: () => boolean) {
  // Whatever asked for it is shown first.
  let end = 0;
  for (const item of items) {
    if (performance.now() >= end) {
      await breathe();
      if (!isWanted()) return false;
      end = performance.now() + slice;
    }
    work(item);
  }
  return true;
}
