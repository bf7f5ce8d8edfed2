// The phone's text messages. In the browser the local server plays the mobile network, and a test delivers messages
// through `varnuPhone.sms`.
import { phone, Signal } from './phone.ts';
import { askOnPhone, showOnPhone } from './phone-screen.ts';

export interface IncomingSms {
  readonly address: string;
  readonly body: string;
  readonly date: string;
}

const accessKey = 'varnu.phone.smsAccess';
const arrived = new Signal<IncomingSms>();

export const sms = {
  deliver: (message: IncomingSms) => arrived.send(message),
};
Object.assign(phone, { sms });

export const canReadSms = () => localStorage.getItem(accessKey) === 'granted';

/** Asks as the system does before an app may read messages. */
export async function requestSmsAccess(question: string): Promise<boolean> {
  if (!canReadSms() && (await askOnPhone('permission', question))) localStorage.setItem(accessKey, 'granted');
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
  const stop = arrived.listen(({ address, body }) => {
    takeAway();
    const isReadable = canReadSms();
    const action = reader && !isReadable ? { label: reader.offer, run: () => reader.onRead(body) } : undefined;
    takeAway = showOnPhone({ title: address, text: body, action });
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
