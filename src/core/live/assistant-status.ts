// Whether the assistant may be offered to this person, and how it speaks.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { docOf, listIn, textOrNull } from '#core/model/json.ts';
import { guardApiCall, ifOffered, notOffered } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { plainCopy, serverSnapshot } from './server-snapshot.ts';

export interface AssistantVoice {
  readonly id: string;
  readonly label: string;
}

export interface AssistantStatus {
  readonly enabled: boolean;
  /** Answers may be read aloud, by one of these voices. */
  readonly speak: boolean;
  readonly voices: readonly AssistantVoice[];
}

const off: AssistantStatus = { enabled: false, speak: false, voices: [] };

const voicesIn = (list: unknown): readonly AssistantVoice[] =>
  listIn(list).flatMap((item) => {
    const { id, label } = docOf(item);
    return typeof id === 'string' && id ? [{ id, label: textOrNull(label) ?? id }] : [];
  });

function readStatus(value: unknown): AssistantStatus {
  const { enabled, voice } = docOf(value);
  const { enabled: hasVoice, speak, voices } = docOf(voice);
  if (hasVoice !== true) return { ...off, enabled: enabled === true };
  return { enabled: enabled === true, speak: speak === true, voices: voicesIn(voices) };
}

const snapshot = serverSnapshot<AssistantStatus>({
  async load(client) {
    const answer = await ifOffered(guardApiCall(readStatus, () => client.get('/assistant/status')));
    return answer.ok ? { ok: true, value: answer.value === notOffered ? off : answer.value } : answer;
  },
  freshFor: 600_000,
  copy: plainCopy('assistant.status', (value) => value as AssistantStatus),
});

const assistantStatusProvider = atom((get) => get(snapshot).value ?? off);

export const isAssistantOfferedProvider = atom(
  (get) => get(permissionSetProvider).allows('assistant_chat') && get(assistantStatusProvider).enabled,
);

/** The voices that read answers aloud; none while nobody knows of any. */
export const assistantVoicesProvider = atom((get): readonly AssistantVoice[] => {
  const { speak, voices } = get(assistantStatusProvider);
  return speak ? voices : [];
});

/** The server said that it is off, as opposed to nobody knowing yet. */
export const isAssistantOffProvider = atom((get) => get(snapshot).value?.enabled === false);

export const renewAssistantStatus = () => appStore().set(snapshot, 'now');
