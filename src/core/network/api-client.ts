// The one way to the server. It adds the app's headers and the bearer token, renews an expired token once for all
// requests that wait for it, and repeats what failed for a passing reason, as long as repeating can do no harm.
import { atom } from 'jotai';
import { type ApiResponse, HttpClientException, retryAfterSeconds } from '#core/model/api-error.ts';
import { languageOptions } from '#core/model/language.ts';
import { appStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, telemetryAppVersion } from '#core/state/environment.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { unwrapData } from './api-result.ts';
import { AuthSession } from './auth-session.ts';
import { BootstrapCache } from './bootstrap-cache.ts';
import { exchange, type WireRequest } from './exchange.ts';
import type { ServerEvent } from './server-events.ts';
import { type TokenStore, tokenStoreProvider } from './token-store.ts';

export type Query = Readonly<Record<string, string | number | boolean | null | undefined>>;

export interface RequestOptions {
  readonly headers?: Readonly<Record<string, string>>;
  /** Goes without the bearer token. */
  readonly skipAuth?: boolean;
  /** Is never sent a second time. */
  readonly skipRetry?: boolean;
  /** A write that the server recognises when it comes twice, so it may be sent again after silence. */
  readonly repeatable?: boolean;
  /** Names a change, which makes it repeatable: sent again under the same id, also by another tap, it is not done twice. */
  readonly opId?: string | undefined;
  /** Ends the request and its repetitions; it then fails as "cancelled", whether it had arrived or not. */
  readonly signal?: AbortSignal | undefined;
  readonly asBlob?: boolean;
  readonly timeoutMs?: number;
  /** For what is sent while the page is being closed. */
  readonly keepalive?: boolean;
}

export interface ApiClient {
  get(path: string, query?: Query, options?: RequestOptions): Promise<ApiResponse>;
  /** POST, the method of nearly every write. */
  request(path: string, body?: unknown, query?: Query, options?: RequestOptions): Promise<ApiResponse>;
  put(path: string, body?: unknown, options?: RequestOptions): Promise<ApiResponse>;
  delete(path: string, query?: Query, options?: RequestOptions): Promise<ApiResponse>;
  /**
   * A POST whose answer comes piece by piece. Leaving the loop over it ends the request. It throws when it cannot begin
   * and when it breaks off; what came until then was given already.
   */
  stream(path: string, body?: unknown, options?: RequestOptions): AsyncGenerator<ServerEvent, void>;
}

interface ApiRequest {
  readonly method: WireRequest['method'];
  readonly path: string;
  readonly query?: Query | undefined;
  readonly body?: unknown;
  readonly options?: RequestOptions | undefined;
  readonly asEvents?: true;
}

type Renewal = 'renewed' | 'taken over' | 'failed';

const refreshPath = '/auth/oauth2/token/refresh';
const maxRetries = 3;
const longestPauseSeconds = 20;
const defaultTimeoutMs = 20_000;

/** Ends the session when the server itself refuses to renew it; core/auth says how. */
export const sessionRefusal = { handle: async () => {} };

/** Another value in each store, so in each signed-in period. */
const periodProvider = atom(() => Symbol());

const clientInUse = atom<ApiClient | null>(null);

/** Tests put another client in its place, with as much of it as they need. */
export const apiClientProvider = atom(
  (get) => get(clientInUse) ?? get(ownClientProvider),
  (_get, set, client: Partial<ApiClient>) => set(clientInUse, client as ApiClient),
);

const ownClientProvider = atom((get): ApiClient => {
  const environment = get(appEnvironmentProvider);
  const period = get(periodProvider);
  // What was asked before a sign-out must neither be repeated with the next person's token nor be answered to them.
  const isOver = () => appStore().get(periodProvider) !== period;
  return buildApiClient(environment.apiBaseUrl, telemetryAppVersion(environment), get(tokenStoreProvider), isOver);
});

function buildApiClient(baseUrl: string, version: string, tokens: TokenStore, isOver: () => boolean): ApiClient {
  let refreshing: Promise<Renewal> | undefined;
  const bootstrap = new BootstrapCache(async () =>
    unwrapData((await send({ method: 'GET', path: '/app/bootstrap' })).body),
  );

  async function ask(request: ApiRequest): Promise<ApiResponse> {
    // The first questions come while the store still takes up its start-up values.
    await null;
    return unlessEnded(request.options?.signal, request.method === 'GET' ? read(request) : write(request));
  }

  async function read(request: ApiRequest): Promise<ApiResponse> {
    const body = await bootstrap.take(request.path, tokens.accessToken);
    return body ? { status: 200, headers: new Headers(), body } : send(request);
  }

  async function write(request: ApiRequest): Promise<ApiResponse> {
    bootstrap.forget(request.path);
    try {
      return await send(request);
    } finally {
      bootstrap.forget(request.path);
    }
  }

  async function send(request: ApiRequest): Promise<ApiResponse> {
    let renewed = false;
    for (let retries = 0; ; ) {
      try {
        refuseWhenOver();
        const response = await exchange(prepare(request));
        refuseWhenOver();
        return response;
      } catch (error) {
        if (!(error instanceof HttpClientException) || isOver()) throw error;
        if (!renewed && tokens.refreshToken && needsNewToken(request, error)) {
          const renewal = await refreshOnce();
          if (renewal === 'failed') throw error;
          // What another tab had renewed may have expired since.
          renewed = renewal === 'renewed';
        } else {
          const delay = retryDelay(request, error, retries++);
          if (delay === undefined) throw error;
          await pause(delay, request.options?.signal);
        }
      }
    }
  }

  function refuseWhenOver() {
    if (isOver()) throw new HttpClientException('cancelled', 'the session ended before the answer came');
  }

  function prepare({ method, path, query, body, options = {}, asEvents }: ApiRequest): WireRequest {
    const language = appStore().get(localeControllerProvider);
    const headers = new Headers(options.headers);
    headers.set('lang', language);
    headers.set('accept-language', languageOptions[language].tag);
    headers.set('x-app-version', version);
    headers.set('x-app-platform', 'android');
    if (!options.skipAuth && tokens.accessToken && !headers.has('authorization')) {
      headers.set('authorization', `Bearer ${tokens.accessToken}`);
    }
    const { asBlob, opId, signal, keepalive, timeoutMs = defaultTimeoutMs } = options;
    if (opId) headers.set('x-op-id', opId);
    const answerAs = asEvents ? 'events' : asBlob ? 'blob' : undefined;
    return { method, url: baseUrl + path + searchOf(query), headers, body, answerAs, keepalive, signal, timeoutMs };
  }

  /** All requests that meet an expired token wait for the same renewal. */
  function refreshOnce() {
    refreshing ??= navigator.locks.request('varnu-tokens', refreshTokens).finally(() => {
      refreshing = undefined;
    });
    return refreshing;
  }

  /** All tabs share one session, and its refresh token is good for one use: they take turns. */
  async function refreshTokens(): Promise<Renewal> {
    const person = appStore().get(signedInUserProvider);
    if (person && (await tokens.takeRenewed(person.userId))) return 'taken over';
    const body = { refreshToken: tokens.refreshToken };
    const options = { skipAuth: true, repeatable: true };
    try {
      const answer = await send({ method: 'POST', path: refreshPath, body, options });
      await tokens.saveRefreshed(AuthSession.read(unwrapData(answer.body)));
      return 'renewed';
    } catch (error) {
      if (isRefusal(error) && !isOver()) await sessionRefusal.handle();
      return 'failed';
    }
  }

  return {
    get: (path, query, options) => ask({ method: 'GET', path, query, options }),
    request: (path, body, query, options) => ask({ method: 'POST', path, body, query, options }),
    put: (path, body, options) => ask({ method: 'PUT', path, body, options }),
    delete: (path, query, options) => ask({ method: 'DELETE', path, query, options }),
    stream(path, body, options) {
      // It leaves at once: before the page draws what was asked, and before somebody listens.
      const answer = unlessEnded(options?.signal, write({ method: 'POST', path, body, options, asEvents: true }));
      return (async function* () {
        for await (const event of (await answer).body as AsyncGenerator<ServerEvent>) {
          refuseWhenOver();
          yield event;
        }
      })();
    },
  };
}

function searchOf(query: Query = {}) {
  const given = Object.entries(query).filter(([, value]) => value != null);
  return given.length > 0 ? `?${new URLSearchParams(given.map(([key, value]) => [key, String(value)]))}` : '';
}

const needsNewToken = ({ options }: ApiRequest, { response }: HttpClientException) =>
  response?.status === 401 && !options?.skipAuth;

/** Silence, an overload or a broken server say nothing about the session. */
function isRefusal(error: unknown) {
  if (!(error instanceof HttpClientException)) return error instanceof TypeError;
  const status = error.response?.status ?? 0;
  return status >= 400 && status < 500 && status !== 408 && status !== 429;
}

/** Others may wait for the same new token: that goes on without whoever gave up. */
function unlessEnded<T>(signal: AbortSignal | undefined, answer: Promise<T>): Promise<T> {
  if (!signal) return answer;
  const ended = Promise.withResolvers<never>();
  const end = () => ended.reject(new HttpClientException('cancelled', 'nobody waits for the answer any more'));
  if (signal.aborted) end();
  signal.addEventListener('abort', end);
  return Promise.race([answer, ended.promise]).finally(() => signal.removeEventListener('abort', end));
}

/** Ends early with the request. */
async function pause(ms: number, signal?: AbortSignal) {
  const { promise, resolve } = Promise.withResolvers<void>();
  const timer = setTimeout(resolve, ms);
  signal?.addEventListener('abort', () => resolve(), { once: true });
  await promise;
  clearTimeout(timer);
}

/** How long to wait before the same request goes out again; undefined when it must not. */
function retryDelay(request: ApiRequest, error: HttpClientException, retries: number): number | undefined {
  if (request.options?.skipRetry || retries >= maxRetries || !isRetryable(request, error)) return;
  const asked = error.response && retryAfterSeconds(error.response.headers);
  if (asked === undefined) return 500 * 2 ** retries + Math.floor(Math.random() * 250);
  // Nobody looks at a busy button for minutes: the person learns that it is too early.
  return asked <= longestPauseSeconds ? asked * 1000 : undefined;
}

function isRetryable({ method, path, options }: ApiRequest, { kind, response }: HttpClientException) {
  if (response) return response.status === 429 && !/verify|register|login|request|finish/.test(path);
  // A write that met silence may have been carried out: sent again, it could be done twice.
  return (
    (kind === 'timeout' || kind === 'connectionError') &&
    (method === 'GET' || options?.repeatable === true || options?.opId !== undefined)
  );
}
