// Stands in for the mobile network: messages to a number reach the phones that listen for it in a browser.

export interface Sms {
  readonly address: string;
  readonly body: string;
  readonly date: string;
}

type Listener = (sms: Sms) => void;

export class PhoneNetwork {
  readonly #listeners = new Map<string, Set<Listener>>();
  readonly #codes = new Map<string, string>();

  listen(mobile: string, listener: Listener): () => void {
    const listeners = this.#listeners.get(mobile) ?? new Set();
    this.#listeners.set(mobile, listeners.add(listener));
    return () => listeners.delete(listener);
  }

  deliver(mobile: string, address: string, body: string) {
    for (const listener of this.#listeners.get(mobile) ?? [])
      listener({ address, body, date: new Date().toISOString() });
  }

  sendCode(mobile: string, code: string) {
    this.#codes.set(mobile, code);
    console.log(`Code for ${mobile}: ${code}`);
    this.deliver(mobile, 'Varnu', `کد ورود تو به وارنو: ${code}\nاین کد را به هیچ‌کس نگو.`);
  }

  lastCode = (mobile: string) => this.#codes.get(mobile);
}
