// The steps that many chapters share, each said in one way, and the choice between a first record and the page as it is.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { TourChapter, TourStart, TourStep } from '#core/navigation/index.ts';
import type { TourForm, TourKey } from '#core/navigation/tour-keys.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections, whenRead } from '#core/storage/index.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

/** Explains a control. */
export const shown = (target: TourKey, icon: IconName, title: TextTriple, text: TextTriple): TourStep => ({
  target,
  icon,
  title: tr(...title),
  text: tr(...text),
});

/** Explains a field of a form and lets it be filled in. */
export const field = (...[target, icon, title, text]: Parameters<typeof shown>): TourStep => ({
  ...shown(target, icon, title, text),
  input: 'optional',
});

export const required = (...about: Parameters<typeof shown>): TourStep => ({ ...shown(...about), input: 'required' });

export const begin = (target: TourKey, waitsFor: TourKey): TourStep => ({
  ...shown(
    target,
    'add_circle_outline',
    ['شروع کنیم', 'Let’s begin', 'لنبدأ'],
    ['این دکمه را بزن تا فرم باز شود.', 'Tap this button to open the form.', 'اضغط هذا الزر لفتح النموذج.'],
  ),
  waitsFor,
});

export const turnPage = (form: TourForm, page: number): TourStep => ({
  ...shown(
    `${form}.wizardNext`,
    'arrow_forward',
    ['صفحه‌ی بعد', 'The next page', 'الصفحة التالية'],
    ['این صفحه کامل است؛ ادامه بده.', 'This page is filled in; go on.', 'اكتملت هذه الصفحة؛ تابع.'],
  ),
  waitsFor: `${form}.page.${page}`,
});

export const save = (form: TourForm, target: TourKey = `${form}.save`): TourStep => ({
  ...shown(
    target,
    'save',
    ['ذخیره کن', 'Save it', 'احفظ'],
    ['همه‌چیز آماده است؛ این دکمه را بزن.', 'Everything’s ready; tap this button.', 'كل شيء جاهز؛ اضغط هذا الزر.'],
  ),
  waitsFor: `${form}.saved`,
});

export const saved = (): TourStep => ({
  icon: 'celebration',
  title: tr('ثبت شد', 'Saved', 'تم الحفظ'),
  text: tr('اولین قدم را برداشتی.', 'You’ve taken the first step.', 'خطوت الخطوة الأولى.'),
});

export const addNext = (target: TourKey): TourStep =>
  shown(
    target,
    'add',
    ['بعدی را اضافه کن', 'Add the next one', 'أضف التالي'],
    ['هر وقت لازم شد، همین دکمه را بزن.', 'Whenever there is more, tap this button.', 'كلما احتجت، اضغط هذا الزر.'],
  );

export const goIn = (target: TourKey, waitsFor: TourKey): TourStep => ({
  ...shown(
    target,
    'touch_app',
    ['برو داخل', 'Go in', 'ادخل'],
    ['روی این بزن تا جزئیاتش باز شود.', 'Tap this to open its details.', 'اضغط هنا لفتح التفاصيل.'],
  ),
  waitsFor,
  opensPage: true,
});

export const backToList = (): TourStep => ({
  icon: 'celebration',
  title: tr('تمام شد', 'That’s all', 'هذا كل شيء'),
  text: tr('برمی‌گردیم به فهرست.', 'We go back to the list.', 'نعود إلى القائمة.'),
  returnsBack: true,
});

interface Choice {
  readonly route: string;
  readonly isSection?: boolean;
  readonly records: 'transaction' | 'aghsat' | 'hadaf' | 'chek' | 'daraei' | 'recurring-transaction';
  /** Needed for the first record. */
  readonly permission?: string;
  /** The first record, from the button that opens its form. */
  readonly first: () => readonly TourStep[];
  readonly page: () => readonly TourStep[];
}

/** Who has nothing yet is led to the first record, everybody else through the page. */
export async function chapterFor(
  { route, isSection = false, records, permission, first, page }: Choice,
  { isFormOpen = false }: TourStart,
): Promise<TourChapter | undefined> {
  const isEmpty = (await whenRead<unknown>(collections[records].listProvider)).length === 0;
  if (!isEmpty) return { route, isSection, steps: page() };
  if (permission && !appStore().get(permissionSetProvider).allows(permission)) return;
  const start = first();
  // Without a record of theirs, the page has nothing to explain yet.
  const makesRecord = start.some(({ waitsFor }) => waitsFor !== undefined);
  return { route, isSection, steps: makesRecord ? [...start.slice(isFormOpen ? 1 : 0), ...page()] : start };
}
