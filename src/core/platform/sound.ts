// Sounds that the phone plays, and those that it keeps so that they need not be fetched again.

const shelf = 'sounds';
const mostKept = 60;

let player: HTMLAudioElement | undefined;
let address = '';

export function silence() {
  if (!player) return;
  player.onended = null;
  player.pause();
  URL.revokeObjectURL(address);
}

/** One at a time. Fails where the browser lets no page play that nobody touched. */
export async function play(sound: Blob, whenOver: () => void): Promise<void> {
  silence();
  player ??= new Audio();
  address = URL.createObjectURL(sound);
  player.src = address;
  player.onended = whenOver;
  await player.play();
}

const addressOf = (key: string) => `/sounds/${key}`;

/** Whatever is asked for again counts as new. */
export async function findSound(key: string): Promise<Blob | undefined> {
  const kept = await globalThis.caches?.open(shelf).catch(() => undefined);
  const found = await kept?.match(addressOf(key));
  if (!kept || !found) return;
  const sound = await found.blob();
  if (sound.size === 0) return;
  await keepSound(key, sound);
  return sound;
}

/** What cannot be kept is fetched again some day. */
export async function keepSound(key: string, sound: Blob): Promise<void> {
  try {
    const kept = await globalThis.caches?.open(shelf);
    if (!kept) return;
    await kept.delete(addressOf(key));
    await kept.put(addressOf(key), new Response(sound));
    // The longest unheard stand first.
    const all = await kept.keys();
    for (const old of all.slice(0, Math.max(all.length - mostKept, 0))) await kept.delete(old);
  } catch {
    // The phone is full, or keeps nothing.
  }
}

/** Nothing that was said to one person reaches the next. */
export function forgetSounds() {
  silence();
  void globalThis.caches?.delete(shelf).catch(() => {});
}
