// The form in which a loan, a purchase on installments or money lent is written down or changed.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { useCloseSheet, useFormState } from '#core/ui/messages/overlays.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { StepWizardSheet } from '#core/ui/pages/step-wizard-sheet.tsx';
import { setTourFieldFilled, TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import type { HeldPhoto } from '#features/files/index.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { changedForm, completePages, formOfPlan, type PlanForm } from '../../logic/plan-form.ts';
import { createPlan, editPlan } from '../../store/changes.ts';
import { AmountPage } from './amount-page.tsx';
import { SettingsPage } from './settings-page.tsx';
import { TermsPage } from './terms-page.tsx';

export interface PlanFormSheetProps {
  /** The plan to edit, or a new one with what is known of it. */
  plan: Aghsat;
  isNew: boolean;
}

/** What each page of the form gets. */
export interface FormPageProps {
  form: PlanForm;
  /** The plan that is edited; undefined for a new one. */
  opened: Aghsat | undefined;
  onChanged: (part: Partial<PlanForm>) => void;
}

export function PlanFormSheet({ plan, isNew }: PlanFormSheetProps) {
  const t = useTexts();
  const close = useCloseSheet();
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const hasAccounts = useAtomValue(bankAccountsProvider).length > 0;
  const [today] = useState(() => new Date(now()));
  const [form, setForm] = useFormState(() => {
    const known = formOfPlan(plan, today);
    return isNew ? { ...known, currencyId: known.currencyId || usualCurrencyId } : known;
  });
  const [photos, setPhotos] = useFormState<readonly HeldPhoto[]>([]);
  const { busy, save } = useSaving();
  const opened = isNew ? undefined : plan;
  const complete = completePages(form, opened, hasAccounts);
  const page = { form, opened, onChanged: (part: Partial<PlanForm>) => setForm((held) => changedForm(held, part)) };
  useTourFields(form);

  const finish = () =>
    save(
      () => (isNew ? createPlan(form, plan, photos) : editPlan(form, plan)),
      () => {
        tellTour('aghsat.form.saved');
        close();
      },
    );
  return (
    <StepWizardSheet
      busy={busy}
      finishLabel={t('ذخیره', 'Save', 'حفظ')}
      onCancel={() => close()}
      onFinish={() => void finish()}
      onStepChanged={(index) => tellTour(`aghsat.form.page.${index}`)}
      steps={[
        {
          title: t('نوع و مبلغ', 'Type and amount', 'النوع والمبلغ'),
          subtitle: t(
            'نوعِ وام و مبلغ کل را مشخص کنید',
            'Say what it is and how much there is to pay',
            'حدّد النوع والمبلغ الكلي',
          ),
          canContinue: complete[0],
          builder: () => <AmountPage {...page} hasAccounts={hasAccounts} />,
        },
        {
          title: t('برنامهٔ پرداخت', 'Payment plan', 'خطة السداد'),
          subtitle: t('جزئیاتِ اقساط و سررسید', 'Installments and due dates', 'تفاصيل الأقساط والاستحقاق'),
          canContinue: complete[1],
          builder: () => <TermsPage {...page} />,
        },
        {
          title: t('توضیحات و تنظیمات', 'Notes and settings', 'الملاحظات والإعدادات'),
          canContinue: complete[2],
          builder: () => <SettingsPage {...page} onPhotosChanged={setPhotos} photos={photos} />,
        },
      ]}
      title={isNew ? t('قسط جدید', 'New installment', 'قسط جديد') : t('ویرایش قسط', 'Edit installment', 'تعديل القسط')}
      wrapNextButton={(button) => <TourTarget stepKey="aghsat.form.wizardNext">{button}</TourTarget>}
    />
  );
}

function useTourFields({ isLoan, title, totalText }: PlanForm) {
  const filled = { type: isLoan !== null, title: title.trim() !== '', totalAmount: readAmount(totalText) > 0 };
  const state = JSON.stringify(filled);
  useEffect(() => {
    for (const [field, isFilled] of Object.entries<boolean>(JSON.parse(state)))
      setTourFieldFilled(`aghsat.form.${field}`, isFilled);
  }, [state]);
}
