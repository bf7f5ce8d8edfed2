// The form in which a loan, a purchase on installments or money lent is written down or changed.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { StepWizardSheet } from '#core/ui/pages/step-wizard-sheet.tsx';
import { setTourFieldFilled } from '#core/ui/pages/tour-target.tsx';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import type { HeldPhoto } from '#features/files/index.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { changedForm, formOfPlan, missingInAmount, missingInTerms, type PlanForm } from '../../logic/plan-form.ts';
import { bankAccountText, countText, eachText, intervalText, totalText } from '../../logic/texts.ts';
import { createPlan, editPlan } from '../../store/changes.ts';
import { AmountPage } from './amount-page.tsx';
import { SettingsPage } from './settings-page.tsx';
import { TermsPage } from './terms-page.tsx';

export interface PlanFormSheetProps {
  /** The plan to edit, or a new one with what is known of it. */
  plan: Aghsat;
  /**
   * Decides how the form is prefilled, whether the pages get an opened plan, and whether saving
   * creates or edits.
   */
  isNew: boolean;
}

/** What each page of the form gets. */
export interface FormPageProps {
  form: PlanForm;
  /** The plan that is edited; undefined for a new one. */
  opened: Aghsat | undefined;
  /**
   * Takes the changed fields alone; the sheet merges them into the form it holds.
   */
  onChanged: (part: Partial<PlanForm>) => void;
}

/**
 * Owns the form for its three pages. A change goes up through onChanged and is merged by
 * changedForm; the next render works out again what is missing and hands the new form down, so the
 * pages agree without copies of their own.
 */
export function PlanFormSheet({ plan, isNew }: PlanFormSheetProps) {
  const t = useTexts();
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const hasAccounts = useAtomValue(bankAccountsProvider).length > 0;
  // Fixed when the sheet opens, so a render after midnight still works with the same day.
  const [today] = useState(() => new Date(now()));
  // The usual currency fills in for a new plan that has none; || covers an empty id as well. An
  // edited plan keeps its currency as stored, so opening it doesn't change it unnoticed.
  const [form, setForm] = useFormState(() => {
    const known = formOfPlan(plan, today);
    return isNew ? { ...known, currencyId: known.currencyId || usualCurrencyId } : known;
  });
  // Kept beside the form because photos are not part of PlanForm. Saving passes them to createPlan
  // but not to editPlan.
  const [photos, setPhotos] = useFormState<readonly HeldPhoto[]>([]);
  const opened = isNew ? undefined : plan;
  const amount = missingInAmount(form, opened, hasAccounts);
  const terms = missingInTerms(form, opened);
  // An entry is either the name of a missing field or a falsy value, so whoever reads the list has
  // to skip the falsy ones.
  const missingAmount = [
    amount.party && t('طرف قسط', 'Who it is owed to', 'لمن القسط'),
    amount.title && t(...words.title),
    amount.total && totalText(t),
    amount.account && bankAccountText(t),
  ];
  const missingTerms = [terms.count && countText(t), terms.each && eachText(t), terms.interval && intervalText(t)];
  // The updater function matters: two changes made before the next render both build on the latest
  // form, where merging into the rendered one would lose the first.
  const page = { form, opened, onChanged: (part: Partial<PlanForm>) => setForm((held) => changedForm(held, part)) };
  useTourFields(form);

  // The last step lists the gaps of both earlier pages, as none of its own fields counts as
  // missing.
  return (
    <StepWizardSheet
      save={() => (isNew ? createPlan(form, plan, photos) : editPlan(form, plan))}
      steps={[
        {
          title: t('نوع و مبلغ', 'Type and amount', 'النوع والمبلغ'),
          subtitle: t(
            'نوعِ وام و مبلغ کل را مشخص کنید',
            'Say what it is and how much there is to pay',
            'حدّد النوع والمبلغ الكلي',
          ),
          missing: missingAmount,
          builder: () => <AmountPage {...page} hasAccounts={hasAccounts} />,
        },
        {
          title: t('برنامه‌ی پرداخت', 'Payment plan', 'خطة السداد'),
          subtitle: form.isLoan
            ? t('جزئیاتِ اقساط و سررسید', 'Installments and due dates', 'تفاصيل الأقساط والاستحقاق')
            : t('طرفِ حساب و یادآور', 'Who it is with, and a reminder', 'مع من هو، وتذكير'),
          missing: missingTerms,
          builder: () => <TermsPage {...page} />,
        },
        {
          title: t('توضیحات و تنظیمات', 'Notes and settings', 'الملاحظات والإعدادات'),
          missing: [...missingAmount, ...missingTerms],
          builder: () => <SettingsPage {...page} onPhotosChanged={setPhotos} photos={photos} />,
        },
      ]}
      title={isNew ? t('قسط جدید', 'New installment', 'قسط جديد') : t('ویرایش قسط', 'Edit installment', 'تعديل القسط')}
      tour="aghsat.form"
    />
  );
}

/**
 * Tells the tour which fields are filled. Title, total and account are reduced to booleans first,
 * so their effects run when a field turns filled or empty, not at each keystroke.
 */
function useTourFields({ isLoan, title, totalText, accountId }: PlanForm) {
  const hasTitle = title.trim() !== '';
  const hasTotal = readAmount(totalText) > 0;
  // An account is asked of loans alone, so without a loan this counts as filled.
  const hasAccount = !isLoan || Boolean(accountId);
  // Either type counts as chosen; null is the state before the choice. The arrow hands React what
  // setTourFieldFilled returns, so that must be nothing or a cleanup function.
  useEffect(() => setTourFieldFilled('aghsat.form.type', isLoan !== null), [isLoan]);
  useEffect(() => setTourFieldFilled('aghsat.form.title', hasTitle), [hasTitle]);
  useEffect(() => setTourFieldFilled('aghsat.form.totalAmount', hasTotal), [hasTotal]);
  useEffect(() => setTourFieldFilled('aghsat.form.account', hasAccount), [hasAccount]);
}
