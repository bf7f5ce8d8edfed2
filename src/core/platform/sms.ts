// The phone's text messages. In the browser the local server plays the mobile network, and a test delivers messages
// through `varnuPhone.sms`. Reading what lies on the phone already is in sms-inbox.ts.
import { phone, Signal } from './phone.ts';
import { askOnPhone, showOnPhone } from './phone-screen.ts';

export interface IncomingSms {
  readonly address: string;
  readonly body: string;
  /** A date text, or epoch milliseconds. */
  readonly date: string | number;
}

/** A message as the phone keeps it. */
export interface KeptSms {
  /** Rises with each message. */
  readonly id: number;
  readonly address: string;
  readonly body: string;
  /** In epoch milliseconds. */
  readonly date: number;
  /** 1: it came; 2: the person sent it. */
  readonly type: number;
}

const accessKey = 'varnu.phone.smsAccess';
export const messagesKey = 'varnu.phone.messages';
const mostKept = 3000;
export const smsArrived = new Signal<IncomingSms>();

/** Read anew each time: another tab may have got one meanwhile. */
export function keptMessages(): readonly KeptSms[] {
  try {
    const kept: unknown = JSON.parse(localStorage.getItem(messagesKey) ?? '[]');
    return Array.isArray(kept) ? kept : [];
  } catch {
    return [];
  }
}

/** Lays messages into the phone's memory without a word. */
export function keepMessages(messages: readonly IncomingSms[]) {
  const kept = keptMessages();
  const next = (kept.at(-1)?.id ?? 0) + 1;
  const more = messages.map(({ address, body, date }, index) => ({
    id: next + index,
    address,
    body,
    date: +new Date(date),
    type: 1,
  }));
  localStorage.setItem(messagesKey, JSON.stringify([...kept, ...more].slice(-mostKept)));
}

export const sms = {
  deliver(message: IncomingSms) {
    keepMessages([message]);
    smsArrived.send(message);
  },
};
Object.assign(phone, { sms });

/** "never" after a second no: from then on only the phone's settings help. */
export type SmsAccess = 'granted' | 'denied' | 'never';
export const smsAccess = () => localStorage.getItem(accessKey) as SmsAccess | null;
export const setSmsAccess = (access: SmsAccess) => localStorage.setItem(accessKey, access);
export const canReadSms = () => smsAccess() === 'granted';

/** Asks as the system does before an app may read messages. */
export async function requestSmsAccess(question: string): Promise<boolean> {
  const before = smsAccess();
  if (before === 'granted' || before === 'never') return before === 'granted';
  if (await askOnPhone('permission', question)) setSmsAccess('granted');
  else setSmsAccess(before === 'denied' ? 'never' : 'denied');
  return canReadSms();
}

export interface SmsReader {
  /** The words of the phone's offer to hand this one message to the app. */
  readonly offer: string;
  readonly onRead: (text: string) => void;
}

/**
 * Switches the phone with that number on, until the returned function switches it off. Each message appears on its
 * screen. A reader that may read messages gets them at once, another one when the person hands it over there.
 */
export function receiveSms(mobile: string, reader?: SmsReader): () => void {
  let takeAway = () => {};
  const stop = smsArrived.listen(({ address, body }) => {
    takeAway();
    const isReadable = canReadSms();
    const actions = reader && !isReadable ? [{ label: reader.offer, run: () => reader.onRead(body) }] : [];
    takeAway = showOnPhone({ title: address, text: body, actions });
    if (isReadable) reader?.onRead(body);
  });
  const network = new EventSource(`/__local/sms?mobile=${encodeURIComponent(mobile)}`);
  network.onmessage = ({ data }) => sms.deliver(JSON.parse(data));
  return () => {
    network.close();
    stop();
    takeAway();
  };
}
