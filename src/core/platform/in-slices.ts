// Long work on many records, a few milliseconds at a time, so that taps and drawing never wait for it.
const slice = 6;

const breathe = () => new Promise((go) => setTimeout(go));

/** False when it was called off half-way. */
export async function inSlices<T>(items: readonly T[], work: (item: T) => void, isWanted: () => boolean) {
  let end = performance.now() + slice;
  for (const item of items) {
    work(item);
    if (performance.now() < end) continue;
    await breathe();
    if (!isWanted()) return false;
    end = performance.now() + slice;
  }
  return true;
}
