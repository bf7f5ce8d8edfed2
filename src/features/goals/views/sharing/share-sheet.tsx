// Puts the person's share into somebody else's goal.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import { tomanCurrencyId, wholeRials } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { currencyFormatterProvider, currencyScaleProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame, useCloseSheet, useFormState } from '#core/ui/messages/overlays.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import type { SharedGoal } from '../../logic/shared-goals.ts';
import { addShare } from '../../store/shared-goals.ts';
import { addShareText } from '../texts.ts';

export function ShareSheet({ goal }: { goal: SharedGoal }) {
  const t = useTexts();
  const close = useCloseSheet();
  const currencyId = useAtomValue(currencyScaleProvider)?.currencyId ?? tomanCurrencyId;
  const unit = useAtomValue(currencyFormatterProvider).symbolOf(currencyId);
  const [form, setForm] = useFormState({ amountText: '', note: '' });
  const [busy, setBusy] = useState(false);
  const [attempt] = useState(newId);
  const rials = wholeRials(form.amountText, currencyId);
  const amountLabel = t(...words.amount);

  const save = async () => {
    setBusy(true);
    // The same amount again is another try; another amount is another deposit.
    const answer = await addShare(goal, rials, form.note, `${attempt} ${rials}`);
    setBusy(false);
    if (!answer.ok) return showErrorToast(answer.error);
    close();
    showToast({
      kind: 'success',
      icon: 'savings',
      title: t('سهمت ثبت شد', 'Your share was recorded', 'سُجّلت حصتك'),
    });
  };
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          missing={[rials < 1 && amountLabel]}
          onCancel={() => close()}
          onSave={() => void save()}
          saving={busy}
        />
      }
      title={addShareText(t)}
    >
      <div className="flex flex-col gap-14">
        <p className="text-body-large font-bold">{goal.title}</p>
        <AmountField
          label={amountLabel}
          onChanged={(amountText) => setForm((held) => ({ ...held, amountText }))}
          required
          unit={unit}
          value={form.amountText}
        />
        <AppTextField
          label={t('توضیح (اختیاری)', 'Note (optional)', 'ملاحظة (اختياري)')}
          onChanged={(note) => setForm((held) => ({ ...held, note }))}
          value={form.note}
        />
        <p className="flex items-start gap-6 text-caption text-text-muted">
          <Icon className="mt-2 shrink-0" name="info_outline" size={14} />
          {t(
            'فقط سهمت در هدف ثبت می‌شه و از هیچ حسابی چیزی کم نمی‌شه.',
            'Only your share is recorded; nothing is debited.',
            'تُسجَّل حصتك فقط ولا يُخصم شيء.',
          )}
        </p>
      </div>
    </AppSheetFrame>
  );
}
