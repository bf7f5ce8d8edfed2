/*
 * Renders the money components with fixed sample data: a sum card, rows for records, and rows for
 * what is due. Each exported component takes no props and reads its texts and its money writer
 * from hooks, so the samples follow the language and turn to bullets while amounts are hidden.
 * They share one amount and handlers that do nothing, so a press or a deletion changes no data.
 */
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { DayTile } from '#core/ui/cards/day-tile.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppSwitch } from '#core/ui/fields/switch-row.tsx';
import { DueLine, DueRow } from './due-row.tsx';
import { KeyFigure } from './key-figure.tsx';
import { RecordRow } from './record-row.tsx';
import { SumCard } from './sum-card.tsx';
import { useMoney } from './writer.ts';

const press = () => {};
const remove = async () => {};
/**
 * In whole rials, since it is only passed to `ofRials`. `Sum` also shows it times 10,000, which is
 * 1,200,000,000,000: a long figure for the narrow box, still far below the largest exact integer.
 */
const amount = 120_000_000;

/** The card on top of a list; its figure gets smaller before it is cut. */
export const Sum = () => {
  const t = useTexts();
  const money = useMoney();
  return (
    <div className="flex flex-col gap-12">
      <SumCard sum={money.ofRials(amount)} title={t('طلب من', 'Owed to me', 'لي')}>
        <span>{t('۳ مورد باز', '3 open', '٣ مفتوحة')}</span>
      </SumCard>
      <div className="w-160">
        <KeyFigure text={money.ofRials(amount * 10_000)} />
      </div>
    </div>
  );
};

export const Records = () => {
  const t = useTexts();
  const money = useMoney();
  // Built inside the component because the message needs `t`. Both rows spread it first, so a prop
  // of the same name written after it would win.
  const deletion = { deletedMessage: t('حذف شد', 'Deleted', 'تم الحذف'), onDelete: remove, onPress: press };
  return (
    <div>
      <RecordRow
        {...deletion}
        action={<AppButton label={t('پرداخت', 'Pay', 'دفع')} onPress={press} size="sm" />}
        amount={<KeyFigure className="text-danger" of="record" text={money.ofRials(amount)} />}
        chip={<StatusChip label={t('بدهی من', 'I owe', 'عليّ')} />}
        date={t('۸ دی ۱۴۰۵', '8 Dey 1405', '٨ دي ١٤٠٥')}
        icon={<IconTile icon="south_west" tone="danger" />}
        id="debt"
        name={t('مینا صالحی', 'Mina Salehi', 'مينا صالحي')}
        standing="late"
        state={<StatusChip icon="schedule" label={t('عقب‌افتاده', 'Overdue', 'متأخر')} variant="danger" />}
      />
      <RecordRow
        {...deletion}
        amount={<KeyFigure of="record" text={money.ofRials(amount)} />}
        control={<AppSwitch label={t('فعال', 'Active', 'نشط')} onChanged={press} value />}
        icon={<IconTile icon="north_east" tone="success" />}
        id="rule"
        name={t('حقوق', 'Salary', 'الراتب')}
      />
    </div>
  );
};

export const Dues = () => {
  const t = useTexts();
  const money = useMoney();
  // One loan for three cases: two days late (-2), five days ahead (5) and due today (0). The days
  // and the tile's date are literals, so the cases stay the same whatever day it is.
  const loan = { amount: money.ofRials(amount), title: t('وام خودرو', 'Car loan', 'قرض السيارة') };
  return (
    <div className="flex flex-col gap-12">
      <DueRow {...loan} daysLeft={-2} icon={<DayTile date="2026-12-28" isLate />} onPress={press} />
      <DueRow {...loan} daysLeft={5} icon={<IconTile icon="credit_card" tone="gold" />} onPress={press} />
      <DueLine {...loan} daysLeft={0} icon={<IconTile icon="credit_card" size={36} tone="gold" />} isIncoming />
    </div>
  );
};
