// The senders that the household linked to its accounts.
import { atom } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { newId } from '#core/model/ids.ts';
import { docOf, numberOrNull } from '#core/model/json.ts';
import { SmsSender } from '#core/model/records/sms-sender.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { collections, laterDeletion } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { activeSenders } from '../logic/senders.ts';

const senders = collections['sms-sender'];

/** Undefined until the phone has read them; a new one has to fetch them first, or each account would look unlinked. */
export const smsSendersProvider = atom((get) => {
  if (get(firstFetchProvider) === 'running') return;
  const deleted = get(pendingDeletionIdsProvider);
  return get(senders.listProvider)?.filter(({ id }) => !deleted.has(id));
});

/** The accounts whose messages are read. */
export const linkedAccountIdsProvider = atom((get): ReadonlySet<string> | undefined => {
  const known = get(smsSendersProvider);
  return known && new Set(activeSenders(known).map(({ hesabBankiId }) => hesabBankiId));
});

const linkedSince = prefAtom<Readonly<Record<string, number>>>(
  'sms.linkedSince',
  json((value) =>
    Object.fromEntries(Object.entries(docOf(value)).flatMap(([id, at]) => [[id, numberOrNull(at) ?? 0]])),
  ),
  {},
);

/**
 * When a sender was linked, in epoch milliseconds. The server dates the link when it hears of it: what came until then
 * would be lost.
 */
export const linkedSinceProvider = atom((get) => {
  const here = get(linkedSince);
  return ({ id, createdAt }: SmsSender) =>
    Math.min(here[id] ?? Number.POSITIVE_INFINITY, createdAt ? Date.parse(createdAt) : 0, now());
});

export interface SenderForm {
  readonly id?: string;
  readonly sender: string;
  readonly accountId: string;
  readonly isActive?: boolean;
}

export async function saveSender({ id, sender, accountId, isActive = true }: SenderForm): Promise<SmsSender> {
  const store = appStore();
  const held = id ? await senders.find(id) : undefined;
  const createdAt = new Date(now()).toISOString();
  const base = held ?? SmsSender.read({ id: newId() });
  const saved = {
    ...base,
    sender: sender.trim(),
    hesabBankiId: accountId,
    isActive,
    createdAt: base.createdAt ?? createdAt,
  };
  if (held) {
    await senders.save(saved);
  } else {
    store.set(linkedSince, { ...store.get(linkedSince), [saved.id]: now() });
    await senders.create(saved);
  }
  return saved;
}

export const senderDeletion = (id: string) => laterDeletion(['remove', 'sms-sender', [id]]);
