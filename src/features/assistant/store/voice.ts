// Reads answers aloud. What was fetched once is kept, so that hearing it again asks nobody.
import { atom } from 'jotai';
import { assistantVoicesProvider } from '#core/live/assistant-status.ts';
import { coverAmounts } from '#core/model/cover-amounts.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { apiClientProvider } from '#core/network/index.ts';
import { haptic } from '#core/platform/phone.ts';
import { findSound, keepSound, play, silence } from '#core/platform/sound.ts';
import { appStore } from '#core/state/app-store.ts';
import { assistantVoicePrefsProvider } from '#core/state/choices.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/messages/toast.tsx';

interface Reading {
  readonly messageId: string;
  readonly isPlaying: boolean;
}

const reading = atom<Reading | null>(null);
/** The message that is being fetched or read. */
export const readingProvider = atom((get) => get(reading));

/** The one that was chosen, unless the server has it no more. */
export const voiceProvider = atom((get): string | undefined => {
  const voices = get(assistantVoicesProvider);
  const { voiceId } = get(assistantVoicePrefsProvider);
  return (voices.find(({ id }) => id === voiceId) ?? voices[0])?.id;
});

const patience = 45_000;
const mostAtHand = 8;
const atHand = new Map<string, Blob>();

async function keyOf(text: string, voice: string): Promise<string> {
  const hash = await crypto.subtle.digest('SHA-1', new TextEncoder().encode(`${voice}|${text.trim()}`));
  return Array.from(new Uint8Array(hash), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

async function soundOf(text: string, voice: string): Promise<Blob> {
  const key = await keyOf(text, voice);
  const known = atHand.get(key) ?? (await findSound(key));
  if (known) return remember(key, known);
  const { body } = await appStore()
    .get(apiClientProvider)
    .request('/assistant/voice/speak', { text, voice }, undefined, {
      asBlob: true,
      skipRetry: true,
      timeoutMs: patience,
    });
  const sound = body as Blob;
  if (!(sound instanceof Blob) || sound.size === 0) throw new Error('nothing to hear');
  void keepSound(key, sound);
  return remember(key, sound);
}

function remember(key: string, sound: Blob): Blob {
  if (!atHand.has(key) && atHand.size >= mostAtHand) atHand.delete(atHand.keys().next().value!);
  atHand.set(key, sound);
  return sound;
}

export function stopReading() {
  silence();
  appStore().set(reading, null);
}

/** Begins to read, or stops what is being read. False where there was nothing to hear. */
async function speak(messageId: string, text: string): Promise<boolean> {
  const store = appStore();
  if (store.get(reading)?.messageId === messageId) {
    stopReading();
    return true;
  }
  // What is covered on the screen stays unsaid.
  const shown = store.get(hideBalanceProvider) ? coverAmounts(text) : text;
  if (!shown.trim()) return false;
  stopReading();
  const own: Reading = { messageId, isPlaying: false };
  store.set(reading, own);
  const isMeant = () => store === appStore() && store.get(reading)?.messageId === messageId;
  try {
    const sound = await soundOf(shown, store.get(voiceProvider) ?? '');
    // Another one was begun meanwhile, or this one stopped.
    if (!isMeant()) return true;
    store.set(reading, { messageId, isPlaying: true });
    await play(sound, () => isMeant() && store.set(reading, null));
    return true;
  } catch {
    if (isMeant()) store.set(reading, null);
    return false;
  }
}

export async function readAloud(messageId: string, text: string) {
  haptic('selection');
  if (await speak(messageId, text)) return;
  showToast({
    kind: 'danger',
    icon: 'volume_off',
    title: tr('خواندن جواب انجام نشد.', 'The answer could not be read aloud.', 'تعذّرت قراءة الإجابة بصوت مسموع.'),
  });
}

/** Each new answer, for who wants to hear them all. Nobody tapped: what fails stays silent. */
export function readByItself(messageId: string, text: string) {
  const store = appStore();
  if (store.get(assistantVoicePrefsProvider).autoPlay && store.get(voiceProvider)) void speak(messageId, text);
}

export function chooseVoice(voiceId: string) {
  const store = appStore();
  haptic('selection');
  stopReading();
  store.set(assistantVoicePrefsProvider, { ...store.get(assistantVoicePrefsProvider), voiceId });
}
