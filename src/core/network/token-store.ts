// The credentials of the signed-in person: in memory for the requests of this run, encrypted on the device for the next
// start, with the few facts about the person that let the app start without the network.
import { openSecureStorage, type SecureStorage } from '#core/platform/secure-storage.ts';
import { startUpProvider } from '#core/state/app-store.ts';
import type { AuthSession } from './auth-session.ts';

const userKeys = ['userId', 'mobile', 'firstName', 'lastName', 'hasPassword'] as const;
export type StoredUser = Readonly<Record<(typeof userKeys)[number], string | undefined>>;

type PersonalFacts = Pick<AuthSession, 'mobile' | 'firstName' | 'lastName' | 'hasPassword'>;

export class TokenStore {
  accessToken: string | undefined;
  refreshToken: string | undefined;
  /** Exactly as the server wrote it; nothing here reads it. */
  expiry: string | undefined;
  readonly #storage: SecureStorage;

  constructor(storage: SecureStorage) {
    this.#storage = storage;
  }

  async load() {
    const names = ['accessToken', 'refreshToken', 'expration'];
    const [access, refresh, expiry] = await Promise.all(names.map((name) => this.#storage.read(`auth.${name}`)));
    this.#hold(access, refresh, expiry);
  }

  get hasAccessToken() {
    return Boolean(this.accessToken);
  }

  async saveSession(session: AuthSession) {
    const { token, refreshToken, expration } = session;
    this.#hold(token, refreshToken ?? undefined, expration ?? undefined);
    // All writes begin at once, so the deletions of a sign-out that follows come after the last of them.
    await Promise.all([
      this.#write({
        refreshToken: refreshToken ?? undefined,
        accessToken: token,
        expration: expration ?? undefined,
        userId: session.userId,
      }),
      this.saveUser(session),
    ]);
  }

  /** What the next start shows of the person. */
  async saveUser({ mobile, firstName, lastName, hasPassword }: PersonalFacts) {
    await this.#write({ mobile, firstName, lastName: lastName ?? '', hasPassword: String(hasPassword) });
  }

  /**
   * Takes the tokens of a refresh; what the answer does not bring stays as it was. The server forgets the old refresh
   * token once the new access token is used, so both lie safely on the device before that.
   */
  async saveRefreshed({ token, refreshToken, expration }: AuthSession) {
    const earlier = this.refreshToken;
    const refresh = refreshToken ?? earlier;
    const expiry = expration ?? this.expiry;
    await this.#write({ refreshToken: refresh, accessToken: token, expration: expiry });
    // A sign-out meanwhile has emptied the memory, and its deletions follow these writes.
    if (this.refreshToken === earlier) this.#hold(token, refresh, expiry);
  }

  /** Takes over what another tab has renewed for the same person; false when there is nothing newer. */
  async takeRenewed(userId: string): Promise<boolean> {
    const { accessToken } = this;
    const stored = await this.#storage.read('auth.accessToken');
    if (!stored || stored === accessToken || (await this.#storage.read('auth.userId')) !== userId) return false;
    await this.load();
    return true;
  }

  /** The memory is empty at once, before anything is deleted. */
  async clear() {
    this.#hold(undefined, undefined, undefined);
    const keys = ['accessToken', 'refreshToken', 'expration', ...userKeys];
    await this.#write(Object.fromEntries(keys.map((key) => [key, undefined])));
  }

  async readStoredUser(): Promise<StoredUser> {
    const values = await Promise.all(userKeys.map((key) => this.#storage.read(`auth.${key}`)));
    return Object.fromEntries(userKeys.map((key, index) => [key, values[index]])) as StoredUser;
  }

  #hold(accessToken: string | undefined, refreshToken: string | undefined, expiry: string | undefined) {
    this.accessToken = accessToken;
    this.refreshToken = refreshToken;
    this.expiry = expiry;
  }

  async #write(values: Readonly<Record<string, string | undefined>>) {
    await Promise.all(Object.entries(values).map(([key, value]) => this.#storage.write(`auth.${key}`, value)));
  }
}

export const tokenStoreProvider = startUpProvider<TokenStore>('tokenStoreProvider');

export async function openTokenStore(): Promise<TokenStore> {
  const tokens = new TokenStore(await openSecureStorage());
  await tokens.load();
  return tokens;
}
