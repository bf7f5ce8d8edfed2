// Stands in for the mobile network: messages reach the phones that listen in a browser, and the terminal.
import type { Texts } from '#core/model/language.ts';

export interface Sms {
  readonly mobile: string;
  readonly address: string;
  readonly body: string;
  readonly date: string;
}

type Listener = (sms: Sms) => void;

export class PhoneNetwork {
  readonly #listeners = new Set<Listener>();
  readonly #last = new Map<string, Sms>();
  readonly #codes = new Map<string, string>();

  listen(listener: Listener): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  deliver(mobile: string, address: string, body: string) {
    const sms = { mobile, address, body, date: new Date().toISOString() };
    this.#last.set(mobile, sms);
    for (const listener of this.#listeners) listener(sms);
  }

  sendCode(mobile: string, code: string, t: Texts) {
    this.#codes.set(mobile, code);
    const told = t('کد ورود تو به وارنو', 'Your Varnu sign-in code', 'رمز دخولك إلى وارنو');
    const warning = t('این کد را به هیچ‌کس نگو.', 'Tell it to nobody.', 'لا تخبر به أحدًا.');
    this.deliver(mobile, 'Varnu', `${told}: ${code}\n${warning}`);
  }

  lastTo = (mobile: string) => this.#last.get(mobile);
  lastCode = (mobile: string) => this.#codes.get(mobile);
}
