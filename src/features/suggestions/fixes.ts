// What may be put right in the household's records: each check knows how much there is to do and the way to do it.
import { type Atom, atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Texts } from '#core/model/language.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { completeNextAccount, incompleteAccountsProvider } from '#features/accounts/index.ts';
import { categoriesToClassifyProvider, openNeedFlow } from '#features/categories/index.ts';
import { askedChequesProvider, settleOverdueCheque } from '#features/cheques/index.ts';
import { goalsWithoutPlanProvider, openGoalPlan } from '#features/goals/index.ts';
import { completePlan, plansToSetUpProvider } from '#features/installments/index.ts';
import { openRecurringPatternReview, recurringCandidatesProvider } from '#features/recurring/index.ts';
import { fingerprintHintProvider, openFingerprintIntroduction } from '#features/settings/index.ts';
import {
  miscTransactionCountProvider,
  openGuidedTidyUp,
  scatteredTitleCountProvider,
} from '#features/transactions/index.ts';

export interface SuggestedFix {
  readonly key: string;
  readonly icon: IconName;
  readonly title: (t: Texts) => string;
  readonly permission?: string;
  /** How many records are concerned; 0 when there is nothing to do. */
  readonly count: Atom<number>;
  readonly open: () => unknown;
}

/** Counts records, and opens the first of them. */
const firstOf = <T>(records: Atom<readonly T[]>, open: (record: T) => unknown) => ({
  count: atom((get) => get(records).length),
  open() {
    const [first] = appStore().get(records);
    return first && open(first);
  },
});

const fixes: readonly SuggestedFix[] = [
  {
    key: 'tidy.misc',
    icon: 'auto_fix_high',
    title: (t) => t('تراکنش‌های متفرقه', 'Miscellaneous transactions', 'المعاملات المتفرقة'),
    permission: 'transaction_update',
    count: miscTransactionCountProvider,
    open: openGuidedTidyUp,
  },
  {
    key: 'tidy.consistency',
    icon: 'merge_type',
    title: (t) => t('یکدست‌سازیِ دسته‌ها', 'Make categories consistent', 'توحيد الفئات'),
    permission: 'transaction_update',
    count: scatteredTitleCountProvider,
    open: () => pushRoute('/app/transactions/tidy'),
  },
  {
    key: 'category.needWant',
    icon: 'help_outline',
    title: (t) => t('ضروری یا دلخواهِ دسته‌ها', 'Need or want for categories', 'ضروري أم اختياري للفئات'),
    permission: 'transaction_category_update',
    count: atom((get) => get(categoriesToClassifyProvider).length),
    open: openNeedFlow,
  },
  {
    key: 'recurring.candidates',
    icon: 'auto_awesome',
    title: (t) => t('تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'),
    count: atom((get) => get(recurringCandidatesProvider).length),
    open: () => openRecurringPatternReview(appStore().get(recurringCandidatesProvider)),
  },
  {
    key: 'hesab.complete',
    icon: 'fact_check',
    title: (t) => t('تکمیلِ اطلاعاتِ حساب‌ها', 'Complete account details', 'إكمال بيانات الحسابات'),
    permission: 'hesab_banki_update',
    count: atom((get) => get(incompleteAccountsProvider).length),
    open: completeNextAccount,
  },
  {
    key: 'aghsat.setup',
    icon: 'auto_fix_high',
    title: (t) => t('تکمیلِ تنظیماتِ اقساط', 'Finish installment setup', 'إكمال إعداد الأقساط'),
    permission: 'aghsat_update',
    ...firstOf(plansToSetUpProvider, completePlan),
  },
  {
    key: 'chek.overdue',
    icon: 'event_busy',
    title: (t) => t('چک‌های سررسیدگذشته', 'Overdue cheques', 'الشيكات المستحقة'),
    permission: 'chek_update',
    ...firstOf(askedChequesProvider, settleOverdueCheque),
  },
  {
    key: 'hadaf.plan',
    icon: 'event_note',
    title: (t) => t('برنامهٔ ماهانهٔ هدف‌ها', 'Monthly plan for goals', 'الخطة الشهرية للأهداف'),
    permission: 'hadaf_update',
    ...firstOf(goalsWithoutPlanProvider, openGoalPlan),
  },
  {
    key: 'security.biometric',
    icon: 'fingerprint',
    title: (t) => t('فعال‌سازیِ قفل با اثر انگشت', 'Turn on fingerprint lock', 'تفعيل القفل بالبصمة'),
    count: atom((get) => Number(get(fingerprintHintProvider))),
    open: openFingerprintIntroduction,
  },
];

/** What is there to do, with its count. */
export const suggestedFixesProvider = atom((get) => {
  const permissions = get(permissionSetProvider);
  return fixes
    .filter(({ permission }) => !permission || permissions.allows(permission))
    .map((fix) => ({ fix, count: get(fix.count) }))
    .filter(({ count }) => count > 0);
});
