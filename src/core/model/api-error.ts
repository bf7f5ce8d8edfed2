// What can go wrong between the app and the server: eight kinds of error, each with a sentence for the person.
import { ExplainedError } from './explained-error.ts';
import type { Texts } from './language.ts';
import { type Doc, isDoc } from './record.ts';

export interface ApiResponse {
  readonly status: number;
  readonly headers: Headers;
  /** The decoded JSON; null when the answer was empty. */
  readonly body: unknown;
}

/**
 * How a request failed at the client. apiErrorOf does not tell these apart: what counts there is
 * whether a response came along.
 */
export type HttpFailure = 'timeout' | 'connectionError' | 'cancelled' | 'badResponse' | 'unknown';

/** The one exception that the client raises for a failed request. */
export class HttpClientException extends Error {
  override readonly name = 'HttpClientException';
  readonly kind: HttpFailure;
  /**
   * Set when the server did answer; apiErrorOf then judges by its status instead of reporting a
   * network error.
   */
  readonly response: ApiResponse | undefined;

  constructor(kind: HttpFailure, message: string, response?: ApiResponse) {
    super(message);
    this.kind = kind;
    this.response = response;
  }
}

interface Refusal<K extends string> {
  readonly kind: K;
  readonly message?: string | undefined;
}

/**
 * Told apart by kind. A new kind also needs a sentence in sentences, whose type demands one for
 * each, and isApiError then recognises it by that key.
 */
export type ApiError =
  | { readonly kind: 'network' }
  | Refusal<'unauthorized'>
  | Refusal<'forbidden'>
  | Refusal<'notFound'>
  | (Refusal<'validation'> & { readonly fieldErrors: Readonly<Record<string, string>> })
  | { readonly kind: 'rateLimited'; readonly retryAfterSeconds?: number | undefined }
  /** `present`: what somebody else made meanwhile of what was to be changed. */
  | (Refusal<'server'> & { readonly status: number; readonly present?: Doc | undefined })
  | { readonly kind: 'unknown'; readonly cause: unknown };

/** Carries an API error through code that works with exceptions. */
export class ApiException extends Error {
  /**
   * A fixed name, so that logs show the class even where class names are shortened in a build.
   */
  override readonly name = 'ApiException';
  readonly error: ApiError;

  constructor(error: ApiError) {
    // For logs, and in English; the sentence for the person comes from errorMessageOf.
    super(`the server call failed: ${error.kind}`);
    this.error = error;
  }
}

/**
 * Recognises a bare ApiError by its kind being a key of sentences. Exceptions are ruled out
 * because HttpClientException has a kind too, and its "unknown" would pass for one of these. The
 * table stands further down, which works because it is read when the function is called, after the
 * module has loaded.
 */
const isApiError = (value: unknown): value is ApiError =>
  isDoc(value) && !(value instanceof Error) && Object.hasOwn(sentences, String(value.kind));

/** Whatever was thrown, or the error of an answer. */
export function apiErrorOf(thrown: unknown): ApiError {
  if (thrown instanceof ApiException) return thrown.error;
  if (isApiError(thrown)) return thrown;
  if (!(thrown instanceof HttpClientException)) return { kind: 'unknown', cause: thrown };
  // Without a response every failure becomes "network", a timeout or a cancelled request included.
  return thrown.response ? apiErrorFromResponse(thrown.response) : { kind: 'network' };
}

export function apiErrorFromResponse({ status, headers, body }: ApiResponse): ApiError {
  // An empty or non-object body is read as one without members, so the status alone still yields
  // an error.
  const members = isDoc(body) ? body : {};
  const message = typeof members.message === 'string' ? members.message : undefined;
  // Statuses without a case of their own, such as 409 or 500, become "server" and keep their
  // number for the caller.
  switch (status) {
    case 401:
      return { kind: 'unauthorized', message };
    case 403:
      return { kind: 'forbidden', message };
    case 404:
      return { kind: 'notFound', message };
    case 422:
      return { kind: 'validation', message, fieldErrors: readFieldErrors(members.errors) };
    case 429:
      // The server's message is not carried over here, so errorMessageOf uses the fixed sentence
      // for this kind.
      return { kind: 'rateLimited', retryAfterSeconds: retryAfterSeconds(headers) };
    default:
      return { kind: 'server', status, message, present: isDoc(members.present) ? members.present : undefined };
  }
}

export function retryAfterSeconds(headers: Headers): number | undefined {
  const text = headers.get('retry-after')?.trim();
  // Accepts whole seconds: "120" gives 120 and "0" gives 0. The header may also hold a date, which
  // gives undefined, as a missing header does.
  return text && /^\d+$/.test(text) ? Number(text) : undefined;
}

/**
 * Flattens the errors to one string per field; anything that is not an object gives no field
 * errors.
 */
const readFieldErrors = (errors: unknown) =>
  Object.fromEntries(Object.entries(isDoc(errors) ? errors : {}).map(([field, value]) => [field, errorText(value)]));

function errorText(value: unknown): string {
  // Goes down through lists and nested objects alike: ["too big", "not whole"] becomes "too big،
  // not whole".
  if (typeof value === 'object' && value !== null) return Object.values(value).map(errorText).join('، ');
  return String(value);
}

/** The sentence that the server or the cause brought along, else the one for this kind of error. */
export function errorMessageOf(t: Texts, error: ApiError): string {
  // Some kinds have no message member, hence the check with "in". A message of blanks is passed
  // over.
  if ('message' in error && error.message?.trim()) return error.message;
  if (error.kind === 'unknown' && error.cause instanceof ExplainedError) return error.cause.explain(t);
  return sentences[error.kind](t);
}

/**
 * Serves twice: as the fallback text of errorMessageOf and, by its keys, as the list of kinds that
 * isApiError accepts.
 */
const sentences: Readonly<Record<ApiError['kind'], (t: Texts) => string>> = {
  unknown: (t) => t('خطای ناشناخته‌ای رخ داد.', 'An unknown error occurred.', 'حدث خطأ غير معروف.'),
  rateLimited: (t) =>
    t(
      'تعداد درخواست‌ها زیاد است؛ کمی بعد دوباره تلاش کنید.',
      'Too many requests; please try again shortly.',
      'طلبات كثيرة جدًا؛ يرجى المحاولة لاحقًا.',
    ),
  validation: (t) => t('اطلاعات واردشده نامعتبر است.', 'The submitted data is invalid.', 'البيانات المُدخلة غير صالحة.'),
  notFound: (t) => t('موردی یافت نشد.', 'Not found.', 'غير موجود.'),
  forbidden: (t) =>
    t('دسترسی لازم را ندارید.', 'You don’t have the required permission.', 'ليس لديك الصلاحية المطلوبة.'),
  unauthorized: (t) => t('نیاز به ورود مجدد است.', 'You need to sign in again.', 'يجب تسجيل الدخول مرة أخرى.'),
  server: (t) =>
    t(
      'خطای سرور. کمی بعد دوباره تلاش کنید.',
      'Server error. Please try again shortly.',
      'خطأ في الخادم. يرجى المحاولة مرة أخرى قريبًا.',
    ),
  network: (t) =>
    t(
      'اتصال اینترنت برقرار نیست. لطفاً اتصال خود را بررسی کنید.',
      'No internet connection. Please check your network.',
      'لا يوجد اتصال بالإنترنت. يرجى التحقق من شبكتك.',
    ),
};
