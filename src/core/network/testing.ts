// For tests: the app's way to a server that runs in memory, as far as the phone has a network.
import { type ApiClient, HttpClientException } from '#core/network/index.ts';
import { isOnline } from '#core/platform/phone.ts';

type Send = (path: string, body?: object) => Promise<{ readonly status: number }>;

export function clientTo(send: Send): Pick<ApiClient, 'get' | 'request'> {
  const call = async (path: string, sent?: unknown) => {
    if (!isOnline()) throw new HttpClientException('connectionError', path);
    const { status, ...body } = await send(path, sent as object);
    const response = { status, headers: new Headers(), body };
    if (status >= 400) throw new HttpClientException('badResponse', path, response);
    return response;
  };
  return {
    get: (path, query) => call(query ? `${path}?${new URLSearchParams(query as Record<string, string>)}` : path),
    request: (path, body = {}) => call(path, body),
  };
}
