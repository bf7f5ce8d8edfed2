// What the server says when it does not do what it was asked: a status and a sentence in the person's language.
import type { FastifyError, FastifyReply, FastifyRequest } from 'fastify';
import { type AppLanguage, appLanguages, type Texts, textsIn } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { type Hindrance, hindranceIn } from '#server/store/database.ts';
import { passOver } from '#server/store/unwritable.ts';

interface Details {
  /** What is wrong with single fields of the body. */
  readonly errors?: Readonly<Record<string, string>>;
  /** Seconds after which asking again makes sense. */
  readonly retryAfter?: number;
  /** What somebody else made of it, for whoever began to edit it before. */
  readonly present?: Doc;
}

/**
 * Can be thrown from anywhere in a call, since answerError turns it into the answer. The sentence
 * stays a function until then, so one shared instance serves every language; the message of the
 * Error itself is the English one.
 */
export class Refusal extends Error {
  readonly status: number;
  readonly text: (t: Texts) => string;
  readonly details: Details;

  constructor(status: number, text: (t: Texts) => string, details: Details = {}) {
    super(text(textsIn.en));
    this.status = status;
    this.text = text;
    this.details = details;
  }
}

/**
 * The header must equal a listed language exactly; a missing or unlisted value falls back to "fa".
 */
export function languageOf(request: FastifyRequest): AppLanguage {
  return appLanguages.find((language) => language === request.headers.lang) ?? 'fa';
}

export const textsFor = (request: FastifyRequest): Texts => textsIn[languageOf(request)];

/**
 * Keyed by Hindrance, so a new kind doesn't compile until it has an answer here.
 */
const unwritable: Readonly<Record<Hindrance, Refusal>> = {
  full: new Refusal(507, (t) =>
    t(
      'فضای ذخیره‌سازی سرور پر است. تغییرهایت روی همین دستگاه می‌ماند و بعداً فرستاده می‌شود.',
      'The server has run out of disk space. Your changes stay on this device and are sent later.',
      'امتلأت مساحة التخزين في الخادم. تبقى تغييراتك على هذا الجهاز وتُرسل لاحقًا.',
    ),
  ),
  locked: new Refusal(503, (t) =>
    t(
      'سرور الان نمی‌تواند چیزی ذخیره کند. تغییرهایت روی همین دستگاه می‌ماند و بعداً فرستاده می‌شود.',
      'The server can’t save anything right now. Your changes stay on this device and are sent later.',
      'لا يستطيع الخادم حفظ شيء الآن. تبقى تغييراتك على هذا الجهاز وتُرسل لاحقًا.',
    ),
  ),
};
export const unreadable = (status: number) =>
  new Refusal(status, (t) =>
    t('سرور این درخواست را نفهمید.', 'The server could not read this request.', 'لم يتمكن الخادم من قراءة هذا الطلب.'),
  );
/**
 * One shared instance on purpose: answerError recognises an unforeseen error by comparing with it.
 */
const broken = new Refusal(500, (t) =>
  t(
    'خطایی در سرور رخ داد. کمی بعد دوباره تلاش کن.',
    'Something went wrong on the server. Please try again shortly.',
    'حدث خطأ في الخادم. حاول مرة أخرى بعد قليل.',
  ),
);
export const forbidden = new Refusal(403, (t) =>
  t('اجازه‌ی این کار را نداری.', 'You don’t have permission for this.', 'ليست لديك صلاحية لهذا.'),
);
export const notFound = new Refusal(404, (t) => t('موردی یافت نشد.', 'Not found.', 'غير موجود.'));

/**
 * Keyed weakly by request, so an entry goes when its request does and needs no clearing.
 */
const causes = new WeakMap<FastifyRequest, Error>();

/** Why the call failed: a refusal, or the error that nobody foresaw. */
export const causeOf = (request: FastifyRequest): Error | undefined => causes.get(request);

export function answerError(error: FastifyError | Refusal, request: FastifyRequest, reply: FastifyReply) {
  const refusal = refusalOf(error);
  // For an unforeseen error the original is kept, as the general refusal would hide what happened.
  causes.set(request, refusal === broken ? error : refusal);
  // Cuts off the query, so that its values stay out of this prefix.
  if (refusal === broken) console.error(`${request.method} ${request.url.split('?')[0]}:`, error);
  // Asks about the original error, because the refusal made from it no longer shows what hindered
  // the writing.
  if (hindranceIn(error)) passOver(error);
  const { errors, present, retryAfter } = refusal.details;
  // Rounded up to whole seconds: 0.2 becomes 1, so nobody is told to come back too early.
  if (retryAfter !== undefined) reply.header('retry-after', Math.ceil(retryAfter));
  const message = refusal.text(textsFor(request));
  // Details that are undefined drop out of the JSON.
  reply.status(refusal.status).send({ message, status_code: refusal.status, errors, present });
}

/**
 * The order matters: a database hindrance carries its own answer and must be found before the
 * status is looked at. After that, an error with status 413 keeps it and gets the general sentence
 * for unreadable requests, while one with 503, or with no status, becomes a plain 500.
 */
function refusalOf(error: FastifyError | Refusal): Refusal {
  if (error instanceof Refusal) return error;
  const hindrance = hindranceIn(error);
  if (hindrance) return unwritable[hindrance];
  const status = error.statusCode ?? 500;
  return status < 500 ? unreadable(status) : broken;
}
