// The messages that lie on the phone, and whether the app may read them. A browser has none: this phone keeps its own, and
// a developer sends it some on the page /_debug or through `varnuPhone.sms`.
import { resumed, Signal } from './phone.ts';
import { askOnPhone } from './phone-screen.ts';
import {
  type KeptSms,
  keepMessages,
  keptMessages,
  messagesKey,
  requestSmsAccess,
  setSmsAccess,
  sms,
  smsAccess,
  smsArrived,
} from './sms.ts';

const makerKey = 'varnu.phone.maker';
const readerKey = 'varnu.phone.smsReader';

/** The permission, the phone's maker, or whether there is anything to read changed. */
const changed = new Signal();

export interface SmsReading {
  /** False where an app cannot read messages at all. */
  readonly isSupported: boolean;
  readonly canRead: boolean;
  /** The phone would still ask the person. */
  readonly canAsk: boolean;
  /** Empty when unknown. */
  readonly maker: string;
}

export function smsReading(): SmsReading {
  const isSupported = localStorage.getItem(readerKey) !== 'off';
  const access = smsAccess();
  return {
    isSupported,
    canRead: isSupported && access === 'granted',
    canAsk: isSupported && access !== 'granted' && access !== 'never',
    maker: localStorage.getItem(makerKey) ?? '',
  };
}

/** The person may change it outside the app, too. */
export function followSmsReading(look: () => void): () => void {
  const stops = [changed.listen(look), resumed.listen(look)];
  return () => {
    for (const stop of stops) stop();
  };
}

export async function requestSmsReading(question: string): Promise<boolean> {
  const canRead = smsReading().isSupported && (await requestSmsAccess(question));
  changed.send();
  return canRead;
}

/** The page of the phone's settings where the permission is given and taken back. */
export async function openSmsSettings(question: string) {
  setSmsAccess((await askOnPhone('permission', question)) ? 'granted' : 'never');
  changed.send();
}

/** Messages from `since` on, the oldest first; none while the app may not read them. */
export const readInbox = (since = 0): readonly KeptSms[] =>
  smsReading().canRead
    ? keptMessages()
        .filter(({ date }) => date >= since)
        .sort((a, b) => a.date - b.date)
    : [];

/** Tells that a message came, here or in another tab, until the returned function is called. */
export function watchInbox(onArrival: () => void): () => void {
  const arrived = () => {
    if (smsReading().canRead) onArrival();
  };
  const arrivedElsewhere = ({ key }: StorageEvent) => {
    if (key === messagesKey) arrived();
  };
  const stop = smsArrived.listen(arrived);
  addEventListener('storage', arrivedElsewhere);
  return () => {
    stop();
    removeEventListener('storage', arrivedElsewhere);
  };
}

const filledKey = 'varnu.phone.filledFor';

let filling: { readonly mobile: string; readonly done: Promise<void> } | undefined;

/** Brings what the network kept for the number until its phone was first used here; asks once while the app runs. */
export function fetchEarlierMessages(mobile: string): Promise<void> {
  if (filling?.mobile !== mobile) filling = { mobile, done: fill(mobile) };
  return filling.done;
}

async function fill(mobile: string) {
  if (localStorage.getItem(filledKey) === mobile) return;
  const answer = await fetch(`/__local/inbox?mobile=${encodeURIComponent(mobile)}`).catch(() => undefined);
  if (!answer?.ok) return;
  keepMessages((await answer.json()).data);
  localStorage.setItem(filledKey, mobile);
}

/** For tests and the developer's page. */
export const playedPhone = {
  /** As if the app ran where messages cannot be read. */
  setSupported(isSupported: boolean) {
    localStorage.setItem(readerKey, isSupported ? 'on' : 'off');
    changed.send();
  },
  setMaker(maker: string) {
    localStorage.setItem(makerKey, maker);
    changed.send();
  },
  allow(access: 'granted' | 'denied' | 'never') {
    setSmsAccess(access);
    changed.send();
  },
};
Object.assign(sms, playedPhone);
