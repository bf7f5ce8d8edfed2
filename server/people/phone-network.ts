// Stands in for the mobile network: messages reach the phones that listen in a browser, and the terminal.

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

  sendCode(mobile: string, code: string) {
    this.#codes.set(mobile, code);
    this.deliver(mobile, 'Varnu', `کد ورود تو به وارنو: ${code}\nاین کد را به هیچ‌کس نگو.`);
  }

  lastTo = (mobile: string) => this.#last.get(mobile);
  lastCode = (mobile: string) => this.#codes.get(mobile);
}
