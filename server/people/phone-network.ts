// Stands in for the mobile network: messages reach the phones that are switched on in a browser, and the terminal.
import type { Texts } from '#core/model/language.ts';
import { ownSender } from '#core/model/own-sender.ts';

export interface Sms {
  readonly mobile: string;
  readonly address: string;
  readonly body: string;
  readonly date: string;
  /** One of many. */
  readonly isBulk?: true;
}

/** What a message is for: the code of a sign-in, one of many, or one by itself. */
export type SmsKind = 'verify' | 'bulk' | 'text';

type Listener = (sms: Sms) => void;
/** Keeps note of what the server itself sends. */
type Note = (sms: Sms, kind: SmsKind, isTaken: boolean) => void;

/** In ms: a phone that is switched on so much later still gets it. */
const asNew = 10_000;

export class PhoneNetwork {
  readonly #listeners = new Set<Listener>();
  readonly #phones = new Map<string, Set<Listener>>();
  readonly #last = new Map<string, Sms>();
  readonly #codes = new Map<string, string>();
  readonly #note: Note;
  /** Somebody new has heard from a bank before they came. A test delivers what it needs itself. */
  hasBanks = false;

  constructor(note: Note = () => {}) {
    this.#note = note;
  }

  /** Hears all messages. */
  listen(listener: Listener): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** A phone with this number is on until the function that it gives is called. */
  switchOn(mobile: string, take: Listener): () => void {
    const phones = this.#phones.get(mobile) ?? new Set();
    this.#phones.set(mobile, phones.add(take));
    const last = this.#last.get(mobile);
    if (last && Date.parse(last.date) > Date.now() - asNew) take(last);
    return () => phones.delete(take);
  }

  /** Gives whether a phone took it. */
  deliver(mobile: string, address: string, body: string): boolean {
    return this.#carry({ mobile, address, body, date: new Date().toISOString() });
  }

  #carry(sms: Sms): boolean {
    this.#last.set(sms.mobile, sms);
    const phones = this.#phones.get(sms.mobile) ?? new Set();
    for (const take of [...this.#listeners, ...phones]) take(sms);
    return phones.size > 0;
  }

  /** What the server itself has to say to one person. */
  send(mobile: string, body: string, kind: SmsKind = 'text') {
    const sms = { mobile, address: ownSender, body, date: new Date().toISOString() };
    this.#note(sms, kind, this.#carry(sms));
  }

  /** One of many, of which a note is kept already. */
  sendOneOfMany = (mobile: string, body: string): boolean =>
    this.#carry({ mobile, address: ownSender, body, date: new Date().toISOString(), isBulk: true });

  sendCode(mobile: string, code: string, t: Texts) {
    this.#codes.set(mobile, code);
    const told = t('کد ورود تو به وارنو', 'Your Varnu sign-in code', 'رمز دخولك إلى وارنو');
    const warning = t('این کد را به هیچ‌کس نگو.', 'Don’t share it with anyone.', 'لا تخبر به أحدًا.');
    this.send(mobile, `${told}: ${code}\n${warning}`, 'verify');
  }

  lastTo = (mobile: string) => this.#last.get(mobile);
  lastCode = (mobile: string) => this.#codes.get(mobile);
}
