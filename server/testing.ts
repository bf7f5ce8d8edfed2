// A server in memory and a device that talks to it, for tests.
import { expect } from 'vitest';
import { buildApp } from './app.ts';

// biome-ignore lint/suspicious/noExplicitAny: tests look at answers as they come
type Loose = any;
export interface Answer {
  readonly status: number;
  readonly data: Loose;
  readonly message?: string;
}

export async function startServer() {
  const { app, server } = await buildApp();
  server.limits.codesFromAddress.lift();

  async function call(path: string, body?: object, headers: Record<string, string> = {}): Promise<Answer> {
    const method = body ? 'POST' : 'GET';
    const form = body instanceof FormData ? new Response(body) : undefined;
    const payload = form ? Buffer.from(await form.arrayBuffer()) : body;
    const type = form && { 'content-type': form.headers.get('content-type')! };
    const response = await app.inject({
      method,
      url: `/api/v1${path}`,
      headers: { ...type, ...headers },
      ...(payload ? { payload } : {}),
    });
    const answer = response.json();
    return { status: response.statusCode, data: answer.data, message: answer.message };
  }

  async function register(mobile: string) {
    await call('/auth/mobile/check', { mobile });
    const { data } = await call('/auth/register/mobile/verify', { mobile, code: server.network.lastCode(mobile) });
    return data;
  }

  /** Registers the number and gives a device that is signed in with it. */
  async function device(mobile: string, language = 'en') {
    const { token } = await register(mobile);
    const headers = { authorization: `Bearer ${token}`, lang: language };
    const send = (path: string, body?: object, more?: Record<string, string>) =>
      call(path, body, { ...headers, ...more });
    let operations = 0;
    return {
      headers,
      send,
      /** Pushes one operation and gives its result. */
      async push(kind: string, entity: string, entityId: string, payload: object = {}, more: object = {}) {
        const op = { opId: `${mobile}-${operations++}`, kind, entity, entityId, payload, ...more };
        const { data } = await send('/sync/push', { ops: [op] });
        expect(data.results).toHaveLength(1);
        return data.results[0];
      },
    };
  }

  return { app, server, call, register, device };
}
