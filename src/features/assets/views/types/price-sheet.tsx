// A new price for what the person prices by hand.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { rialCurrencyId } from '#core/model/money.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet } from '#core/ui/messages/overlays.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { formOfType } from '../../logic/type-form.ts';
import { saveType } from '../../store/types.ts';
import { useInTomans } from './use-in-tomans.ts';

export const newPriceText = () => tr('ثبت قیمت جدید', 'Set new price', 'تسجيل سعر جديد');

export const showPriceSheet = (type: AssetType) => showAppSheet<void>(() => <PriceSheet type={type} />);

function PriceSheet({ type }: { type: AssetType }) {
  const t = useTexts();
  const close = useCloseSheet();
  const formatter = useAtomValue(currencyFormatterProvider);
  const [price, setPrice] = useState('');
  const [saving, setSaving] = useState(false);
  const label = t('قیمت جدید', 'New price', 'السعر الجديد');

  const save = async () => {
    setSaving(true);
    try {
      await saveType(type.id, { ...formOfType(type), price });
      tick();
      close();
      showToast({ kind: 'success', title: t('ذخیره شد', 'Saved', 'تم الحفظ') });
    } catch (error) {
      setSaving(false);
      showErrorToast(error);
    }
  };
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          cancelEnabled={!saving}
          missing={[!price && label]}
          onCancel={() => close()}
          onSave={() => void save()}
          saving={saving}
        />
      }
      title={newPriceText()}
    >
      <p className="pb-14 text-body-large font-bold">{type.name}</p>
      <AmountField
        autofocus
        label={label}
        note={useInTomans(price)}
        onChanged={setPrice}
        readOnly={saving}
        unit={formatter.symbolOf(rialCurrencyId)}
        value={price}
      />
    </AppSheetFrame>
  );
}
