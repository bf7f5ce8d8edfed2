// A server in memory and a device that talks to it, for tests.

import { expect } from 'vitest';
import { addMonths, jalaliToDate, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { editPerson } from '#server/people/people.ts';
import { buildApp } from './app.ts';

// biome-ignore lint/suspicious/noExplicitAny: tests look at answers as they come
type Loose = any;
export interface Answer {
  readonly status: number;
  readonly data: Loose;
  readonly message?: string;
  readonly present?: object;
}

/** @param dataDir where its file lies; in memory without one */
export async function startServer(dataDir?: string) {
  const { app, server } = await buildApp({ dataDir });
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
    const { data, message, present } = answer;
    return { status: response.statusCode, data, message, present };
  }

  async function register(mobile: string) {
    const { exists } = (await call('/auth/mobile/check', { mobile })).data;
    if (exists) await call('/auth/login/mobile/request', { mobile });
    const path = `/auth/${exists ? 'login' : 'register'}/mobile/verify`;
    return (await call(path, { mobile, code: server.network.lastCode(mobile) })).data;
  }

  /** A device that is signed in with the number, which is registered first when it is new. */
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

  /** The same for somebody with this role. */
  async function deviceAs(mobile: string, role: string) {
    const signedIn = await device(mobile);
    const { id } = (await signedIn.send('/profile')).data;
    editPerson(server.db, id, { role });
    return { ...signedIn, id: id as string };
  }

  return { app, server, call, register, device, deviceAs };
}

const million = 1e6;

/** Writes down three finished months with a salary on the first and food all along, in millions of tomans a month. */
export async function liveThreeMonths(
  device: { push(action: string, kind: string, id: string, doc: object): Promise<unknown> },
  { income, spent }: { income: number; spent: number },
) {
  await device.push('create', 'transaction-category', 'food', { type: 'hazine', name: 'Food', isNeed: true });
  await device.push('create', 'transaction-category', 'salary', { type: 'daramad', name: 'Salary' });
  const days = [1, 6, 11, 16, 21, 26];
  for (const ago of [1, 2, 3]) {
    const { year, month } = addMonths(yearMonthOf(Date.now()), -ago);
    const record = (name: string, day: number, amount: number, more: object) =>
      device.push('create', 'transaction', `${name} ${ago} ${day}`, {
        tarikh: new Date(+jalaliToDate(year, month, day) + 43_200_000).toISOString(),
        mablagh: String(amount * million),
        currencyId: tomanCurrencyId,
        includeInReport: true,
        ...more,
      });
    await record('salary', 1, income, { transactionType: 'daramad', categoryId: 'salary' });
    for (const day of days) {
      await record('food', day, spent / days.length, { transactionType: 'hazine', categoryId: 'food' });
    }
  }
}
