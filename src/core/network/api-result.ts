// What a server call gives its caller: the value read from the answer, or an error.
import { type ApiError, ApiException, type ApiResponse, apiErrorOf } from '#core/model/api-error.ts';
import { isDoc } from '#core/model/record.ts';

export type ApiResult<T> = { readonly ok: true; readonly value: T } | { readonly ok: false; readonly error: ApiError };

/**
 * Sends a request and reads its answer. Never throws: an answer that `read` refuses is an error of the kind "unknown",
 * so that no button waits for ever.
 */
export async function guardApiCall<T>(
  read: (value: unknown) => T,
  request: () => Promise<ApiResponse>,
): Promise<ApiResult<T>> {
  try {
    return { ok: true, value: read(unwrapData((await request()).body)) };
  } catch (thrown) {
    return { ok: false, error: apiErrorOf(thrown) };
  }
}

/** Stands in the place of an answer that the server has no call for. */
export const notOffered = 'notOffered';
export type Offered<T> = T | typeof notOffered;

/** For what a server may lack: that it does is an answer then and no failure. */
export async function ifOffered<T>(call: Promise<ApiResult<T>>): Promise<ApiResult<Offered<T>>> {
  const result = await call;
  return result.ok || !isUnknownCall(result.error) ? result : { ok: true, value: notOffered };
}

const isUnknownCall = (error: ApiError) =>
  error.kind === 'notFound' || (error.kind === 'server' && [405, 501].includes(error.status));

export function dataOrThrow<T>(result: ApiResult<T>): T {
  if (result.ok) return result.value;
  throw new ApiException(result.error);
}

/** For what only the server keeps: it is read again also after a failure, since the change may have been made all the same. */
export async function changeThenRenew<T>(
  answer: ApiResult<T> | Promise<ApiResult<T>>,
  renew: () => unknown,
): Promise<T> {
  const result = await answer;
  const renewed = renew();
  if (result.ok) await renewed;
  return dataOrThrow(result);
}

/** The server wraps its answers into "data"; a null in there is an answer too. */
export const unwrapData = (body: unknown) => (isDoc(body) && 'data' in body ? body.data : body);
