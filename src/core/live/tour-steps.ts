// The steps that many chapters share, each said in one way, and the choice between a first record and the page as it is.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { TourBuilder, TourChapter, TourStart, TourStep } from '#core/navigation/index.ts';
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

/** Explains something that has no control of its own. */
export const told = (icon: IconName, title: TextTriple, text: TextTriple): TourStep => ({
  icon,
  title: tr(...title),
  text: tr(...text),
});

/** Explains a field of a form and lets it be filled in. */
export const field = (...about: Parameters<typeof shown>): TourStep => ({ ...shown(...about), input: 'optional' });

export const required = (...about: Parameters<typeof shown>): TourStep => ({ ...shown(...about), input: 'required' });

/** A field that saves a guess of the form as a fact, unless somebody looks at it. */
export const guessed = (...about: Parameters<typeof shown>): TourStep => ({ ...shown(...about), input: 'guessed' });

export const note = (target: TourKey): TourStep =>
  field(
    target,
    'notes',
    ['توضیح', 'Description', 'الوصف'],
    ['اگر خواستی، چیزی برای یادآوری بنویس.', 'Write a reminder for yourself if you like.', 'اكتب ما يذكّرك إن أردت.'],
  );

export const currency = (target: TourKey): TourStep =>
  field(
    target,
    'currency_exchange',
    ['ارز', 'Currency', 'العملة'],
    ['اگر به ارز دیگری است، عوضش کن.', 'Change it if it’s in another one.', 'غيّرها إن كانت بعملة أخرى.'],
  );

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

/** Ends the first record of a kind. */
export const save = (form: TourForm, target: TourKey = `${form}.save`): readonly TourStep[] => [
  {
    ...shown(
      target,
      'save',
      ['ذخیره کن', 'Save it', 'احفظ'],
      ['همه‌چیز آماده است؛ این دکمه را بزن.', 'Everything’s ready; tap this button.', 'كل شيء جاهز؛ اضغط هذا الزر.'],
    ),
    waitsFor: `${form}.saved`,
  },
  told(
    'celebration',
    ['ثبت شد', 'Saved', 'تم الحفظ'],
    ['اولین قدم را برداشتی.', 'You’ve taken the first step.', 'خطوت الخطوة الأولى.'],
  ),
];

export const help = (target: TourKey): TourStep =>
  shown(
    target,
    'help_outline',
    ['راهنما', 'Guide', 'الدليل'],
    ['هر وقت سؤالی داشتی، جوابش اینجاست.', 'The answer to a question is here.', 'إن كان لديك سؤال، فجوابه هنا.'],
  );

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

/** Waits for a tap on the tab, where there is one. */
export const openTab = (...about: Parameters<typeof shown>): TourStep => ({
  ...shown(...about),
  waitsFor: about[0],
  isOptional: true,
});

export const backToList = (): TourStep => ({
  ...told(
    'celebration',
    ['تمام شد', 'That’s all', 'هذا كل شيء'],
    ['برمی‌گردیم به فهرست.', 'We go back to the list.', 'نعود إلى القائمة.'],
  ),
  returnsBack: true,
});

type OwnRecords = 'transaction' | 'aghsat' | 'hadaf' | 'chek' | 'daraei' | 'recurring-transaction';

export const hasNone = async (records: OwnRecords): Promise<boolean> =>
  (await whenRead<unknown>(collections[records].listProvider)).length === 0;

interface Pages {
  readonly route: string;
  readonly isSection?: boolean;
  /** Needed for the first record. */
  readonly permission?: string;
  /** Points at the button that opens the form. */
  readonly invitation: () => TourStep;
  readonly form: () => readonly TourStep[];
  /** What is said over a form that somebody has opened by themselves; without it what the form cannot do without. */
  readonly first?: () => readonly TourStep[];
  readonly page?: () => readonly TourStep[];
}

/** Whoever writes something down needs to know what they save and how, and no more. */
const isNeeded = ({ input = 'optional', waitsFor }: TourStep) => input !== 'optional' || waitsFor !== undefined;

/** Who has nothing yet is led to the first record, everybody else through the page. */
export function chapterFor(
  {
    route,
    isSection = false,
    permission,
    invitation,
    form,
    first = () => form().filter(isNeeded),
    page = () => [],
  }: Pages,
  isEmpty: boolean,
  { isFormOpen = false }: TourStart,
): TourChapter | undefined {
  const { get } = appStore();
  const chapter = (...steps: readonly TourStep[]) => ({ route, isSection, steps });
  if (!isEmpty) return isFormOpen ? undefined : chapter(...page());
  if (permission && !get(permissionSetProvider).allows(permission)) return;
  return isFormOpen ? chapter(...first()) : chapter(invitation(), ...form(), ...page());
}

type Steps = NonNullable<Pages['page']>;

/** The usual chapter of a section whose page, rights and controls bear the name of its records. */
export const tourOfRecords =
  (name: 'aghsat' | 'chek' | 'daraei', form: Steps, page: Steps): TourBuilder =>
  async (start) => {
    const invitation = () => begin(`${name}.fab`, `${name}.cta.create`);
    const pages = { route: `/app/${name}`, isSection: true, permission: `${name}_create`, invitation, form, page };
    return chapterFor(pages, await hasNone(name), start);
  };
