// Right after sign-in and after every start, many parts of the app ask for their settings at once. One call brings them
// all; each section then answers one request.
import { isDoc } from '#core/model/record.ts';
import { now } from '#core/platform/phone.ts';

const sectionOfPath: ReadonlyMap<string, string> = new Map([
  ['/profile', 'profile'],
  ['/home-layout', 'homeLayout'],
  ['/services-layout', 'servicesLayout'],
  ['/aghsat-prefs', 'aghsatPrefs'],
  ['/onboarding', 'onboarding'],
  ['/notification/pref', 'notificationPref'],
  ['/reminder/pref', 'reminderPref'],
  ['/reminder/daily', 'reminderDaily'],
]);

const freshMs = 120_000;
const backOffMs = 300_000;

export class BootstrapCache {
  readonly #fetch: () => Promise<unknown>;
  #sections = new Map<string, unknown>();
  #freshUntil = 0;
  #silentUntil = 0;
  /** The access token that the last fetch was made for; each token gets one. */
  #token = '';
  #fetching: Promise<void> | undefined;
  readonly #changedMeanwhile = new Set<string>();

  /** @param fetch gives the "data" of the server's answer */
  constructor(fetch: () => Promise<unknown>) {
    this.#fetch = fetch;
  }

  /** The body that answers a GET of the path; undefined when the server has to be asked. */
  async take(path: string, token: string | undefined): Promise<{ data: unknown } | undefined> {
    if (!token || !sectionOfPath.has(path) || now() < this.#silentUntil) return;
    if (token !== this.#token) {
      this.#token = token;
      this.#sections.clear();
      this.#fetching ??= this.#fill().finally(() => {
        this.#fetching = undefined;
      });
    }
    await this.#fetching;
    if (now() > this.#freshUntil || !this.#sections.has(path)) return;
    const data = this.#sections.get(path);
    this.#sections.delete(path);
    return { data };
  }

  /** What is being saved must not come back from here as it was before. */
  forget(path: string) {
    for (const section of sectionOfPath.keys()) {
      if (path !== section && !path.startsWith(`${section}/`)) continue;
      this.#sections.delete(section);
      this.#changedMeanwhile.add(section);
    }
  }

  async #fill() {
    this.#changedMeanwhile.clear();
    try {
      const answer = await this.#fetch();
      if (!isDoc(answer)) throw new TypeError('an object of sections expected');
      for (const [path, name] of sectionOfPath) {
        const section = answer[name];
        if (!isDoc(section) || section.error || !('data' in section) || this.#changedMeanwhile.has(path)) continue;
        this.#sections.set(path, section.data);
      }
      this.#freshUntil = now() + freshMs;
    } catch {
      this.#silentUntil = now() + backOffMs;
    }
  }
}
