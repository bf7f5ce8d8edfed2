// Details that most transactions do without.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { TransactionForm } from '../../logic/form.ts';
import { paymentMethodsProvider } from '../../store/payment-methods.ts';
import { FeeFields } from './fee-fields.tsx';
import { TagsField } from './tags-field.tsx';

/**
 * Lays out the optional fields of a transaction in a section that folds. It keeps no values of its
 * own: each field shows what the form holds and reports its change through onChanged, and the
 * owner passes the new form back in. Receipts and the closing children come ready-made from the
 * owner and are only put in their place.
 */
export interface AdvancedOptionsProps {
  form: TransactionForm;
  /**
   * Comes beside the form rather than out of it, and serves both the currency field and the fees,
   * so the two agree.
   */
  currencyId: string;
  /**
   * Decides only how the section starts out; it is handed on and not tracked here.
   */
  initiallyExpanded: boolean;
  /**
   * Drawn between the tags and the fee.
   */
  receipts: ReactNode;
  /** Stands at the end. */
  children: ReactNode;
  /**
   * Gets only the fields that changed, so the owner has to merge them into the form and not
   * replace it. The currency field's change is handed on as it comes, while the others are wrapped
   * under their one key.
   */
  onChanged: (change: Partial<TransactionForm>) => void;
}

export function AdvancedOptions(props: AdvancedOptionsProps) {
  const { form, currencyId, initiallyExpanded, receipts, onChanged, children } = props;
  const t = useTexts();
  // Without any methods the select is left out, and a paymentMethodId already in the form stays
  // untouched.
  const methods = useAtomValue(paymentMethodsProvider);
  return (
    <CollapsibleSection
      icon="tune"
      initiallyExpanded={initiallyExpanded}
      title={t('گزینه‌های پیشرفته', 'Advanced options', 'خيارات متقدمة')}
    >
      <div className="flex flex-col gap-14 pt-8">
        <CurrencyField amountText={form.amountText} onChanged={onChanged} value={currencyId} />
        {methods.length > 0 && (
          <SelectField
            label={t('روش پرداخت', 'Payment method', 'طريقة الدفع')}
            onChanged={(paymentMethodId) => onChanged({ paymentMethodId })}
            options={methods.map(({ id, name }) => ({ value: id, label: name }))}
            value={form.paymentMethodId}
          />
        )}
        <TagsField onChanged={(tags) => onChanged({ tags })} value={form.tags} />
        {receipts}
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
              'التحويلات مستبعدة من التقارير افتراضيًا؛ فعّلها عند الحاجة',
            )}
          </p>
        )}
        {children}
      </div>
    </CollapsibleSection>
  );
}
