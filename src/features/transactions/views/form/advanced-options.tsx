// Details that most transactions do without.
import { useAtomValue } from 'jotai';
import { inCurrency } from '#core/model/money.ts';
import { currencyListProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/collapsible-section.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { SelectField } from '#core/ui/select-field.tsx';
import { SwitchRow } from '#core/ui/switch-row.tsx';
import type { TransactionForm } from '../../logic/form.ts';
import { paymentMethodsProvider } from '../../store/payment-methods.ts';
import { FeeFields } from './fee-fields.tsx';
import { TagsField } from './tags-field.tsx';

export interface AdvancedOptionsProps {
  form: TransactionForm;
  currencyId: string;
  initiallyExpanded: boolean;
  onChanged: (change: Partial<TransactionForm>) => void;
}

export function AdvancedOptions({ form, currencyId, initiallyExpanded, onChanged }: AdvancedOptionsProps) {
  const t = useTexts();
  const currencies = useAtomValue(currencyListProvider);
  const methods = useAtomValue(paymentMethodsProvider);
  return (
    <CollapsibleSection
      icon="tune"
      initiallyExpanded={initiallyExpanded}
      title={t('گزینه‌های پیشرفته', 'Advanced options', 'خيارات متقدمة')}
    >
      <div className="flex flex-col gap-14 pt-8">
        {currencies.length > 0 && (
          <SelectField
            label={t('ارز', 'Currency', 'العملة')}
            onChanged={(chosen) => onChanged(inCurrency(form.amountText, currencies.find(({ id }) => id === chosen)!))}
            options={currencies.map(({ id, name }) => ({ value: id, label: name }))}
            value={currencyId}
          />
        )}
        {methods.length > 0 && (
          <SelectField
            label={t('روش پرداخت', 'Payment method', 'طريقة الدفع')}
            onChanged={(paymentMethodId) => onChanged({ paymentMethodId })}
            options={methods.map(({ id, name }) => ({ value: id, label: name }))}
            value={form.paymentMethodId}
          />
        )}
        <TagsField onChanged={(tags) => onChanged({ tags })} value={form.tags} />
        <FeeFields currencyId={currencyId} form={form} onChanged={(fee) => onChanged({ fee })} />
        <SwitchRow
          onChanged={(includeInReport) => onChanged({ includeInReport })}
          subtitle={t(
            'اگر خاموش باشد، این تراکنش در گزارش‌ها و خلاصه‌ها نمی‌آید',
            'If off, this transaction is excluded from reports and summaries',
            'عند الإيقاف، تُستبعد هذه المعاملة من التقارير والملخصات',
          )}
          title={t('لحاظ در گزارش‌ها', 'Include in reports', 'التضمين في التقارير')}
          value={form.includeInReport}
        />
        {form.type === 'enteghal' && (
          <p className="flex items-center gap-8 text-caption text-text-muted">
            <Icon name="info_outline" size={16} />
            {t(
              'انتقال‌ها به‌طور پیش‌فرض در گزارش‌ها نمی‌آیند؛ اگر لازم است روشنش کن',
              'Transfers are excluded from reports by default; turn on if needed',
              'التحويلات مستبعدة من التقارير افتراضياً؛ فعّلها عند الحاجة',
            )}
          </p>
        )}
      </div>
    </CollapsibleSection>
  );
}
