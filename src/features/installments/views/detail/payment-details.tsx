// The sheet of one payment, with all that is known of it. It shows amounts also while they are hidden elsewhere.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import { Amount, usePlainMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { ReceiptsSection } from '#features/files/index.ts';
import { currencyOf } from '../../logic/texts.ts';
import { receiptsPlaceOf } from '../../store/changes.ts';

/**
 * What the sheet needs to know of a payment, passed in as plain values. The caller chooses the
 * title and decides whether a due date applies, so the sheet itself doesn't look at the kind of
 * plan.
 */
export interface PaymentFacts {
  /** The installment that it paid. */
  readonly itemId: string;
  readonly title: string;
  readonly amount: number | string;
  /**
   * Null is allowed and shows as "Unknown"; the row itself stays.
   */
  readonly paidAt: string | null;
  /** When its installment was due; undefined for a payment that belongs to none. */
  readonly due?: Date | null;
  /**
   * Null, an empty note and one of spaces alone are treated alike: the sheet leaves the row out.
   */
  readonly note: string | null;
}

/** @param onDelete only for a payment that can be taken back */
export const showPaymentDetails = (plan: Aghsat, facts: PaymentFacts, onDelete?: () => void) =>
  showAppSheet<void>((close) => (
    <PaymentDetails
      facts={facts}
      onDelete={
        onDelete &&
        (() => {
          // The details close before the caller's action runs, so a confirmation opened by
          // onDelete isn't stacked on a sheet about a payment that may soon be gone.
          close();
          onDelete();
        })
      }
      plan={plan}
    />
  ));

/**
 * Builds the rows as data and renders them in one loop, then adds the receipts and, when onDelete
 * is given, the delete button.
 */
function PaymentDetails({ plan, facts, onDelete }: { plan: Aghsat; facts: PaymentFacts; onDelete?: () => void }) {
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  const { itemId, amount, paidAt, due, note } = facts;
  // Receipts may be kept under another id than the installment that was opened. The same place is
  // therefore used for both the section and the photo count; mixing it with itemId could pair one
  // item's count with another's files.
  const receiptsPlace = receiptsPlaceOf(plan, itemId);
  const dateText = (date: Date | string | null) =>
    date ? formatJalaliDateLong(date, language) : t('نامشخص', 'Unknown', 'غير معروف');
  // The due date has three states: undefined drops the row, null keeps it with "Unknown", and a
  // date is written out. The label serves as the React key below, so two rows must not share one.
  const rows: readonly (readonly [IconName, string, React.ReactNode])[] = [
    ['account_balance_wallet', t(...words.amount), <Amount key="amount" text={money.own(amount, currencyOf(plan))} />],
    ...(due === undefined ? [] : [['event', t('سررسید', 'Due date', 'تاريخ الاستحقاق'), dateText(due)] as const]),
    ['calendar_month', t('تاریخ پرداخت', 'Payment date', 'تاريخ الدفع'), dateText(paidAt)],
    ...(note?.trim() ? [['notes', t('توضیح', 'Note', 'ملاحظة'), note.trim()] as const] : []),
  ];
  return (
    <AppSheetFrame title={facts.title}>
      <dl className="flex flex-col gap-12">
        {rows.map(([icon, label, value]) => (
          <div className="flex items-center gap-x-10 rounded-12 border border-border p-14" key={label}>
            <Icon className="text-icon-muted" name={icon} size={18} />
            <dt className="text-body text-text-secondary">{label}</dt>
            <dd className="whole-words text-end text-body font-bold">{value}</dd>
          </div>
        ))}
      </dl>
      <div className="pt-16">
        <ReceiptsSection
          counted={plan.items.find(({ id }) => id === receiptsPlace)?.madrakCount ?? 0}
          objectId={receiptsPlace}
          showTitle
          subject="aghsatPardakht"
        />
      </div>
      {onDelete && (
        <div className="pt-16">
          <AppButton
            fullWidth
            icon="delete_outline"
            label={t('حذف پرداخت', 'Delete payment', 'حذف الدفعة')}
            onPress={onDelete}
            variant="danger"
          />
        </div>
      )}
    </AppSheetFrame>
  );
}
