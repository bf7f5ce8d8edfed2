// Why a language model gave no answer, as the server names it and people read it.
import type { TextTriple } from './language.ts';

const timedOut: TextTriple = ['مهلت تمام شد', 'Timed out', 'انتهت المهلة'];

const aiErrors = {
  timeout: timedOut,
  /** The time for all models together is over. */
  budget_exhausted: timedOut,
  unauthorized: ['کلید نامعتبر', 'Invalid key', 'مفتاح غير صالح'],
  not_found: ['مدل پیدا نشد', 'Model not found', 'النموذج غير موجود'],
  rate_limited: ['محدودیت درخواست', 'Rate limited', 'تجاوز حد الطلبات'],
  upstream_error: ['خطای سرویس', 'Service error', 'خطأ في الخدمة'],
  bad_request: ['درخواست رد شد', 'Request rejected', 'رُفض الطلب'],
  empty_answer: ['پاسخ خالی', 'Empty answer', 'إجابة فارغة'],
  unreachable: ['در دسترس نیست', 'Unreachable', 'غير متاح'],
} as const satisfies Readonly<Record<string, TextTriple>>;
export type AiError = keyof typeof aiErrors;

export const aiErrorText = (error: string): TextTriple =>
  Object.hasOwn(aiErrors, error) ? aiErrors[error as AiError] : ['خطای نامشخص', 'Unknown error', 'خطأ غير معروف'];
