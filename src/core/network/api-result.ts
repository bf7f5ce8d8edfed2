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

export function dataOrThrow<T>(result: ApiResult<T>): T {
  if (result.ok) return result.value;
  throw new ApiException(result.error);
}

/** The server wraps its answers into "data"; a null in there is an answer too. */
export const unwrapData = (body: unknown) => (isDoc(body) && 'data' in body ? body.data : body);
