// A record that the server does not have as it stands here.
import { useAtomValue } from 'jotai';
import { formatJalaliDate } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { kindLabel } from '#core/model/synced-kinds.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { type AuditItemState, discardRecord, queueAgain, type SyncAuditItem } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { AppCard } from '#core/ui/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icon.tsx';
import { AppSheetFrame, showAppSheet } from '#core/ui/overlays.tsx';
import { showErrorToast, showToast } from '#core/ui/toast.tsx';
import { DetailLine } from './detail-line.tsx';
import { goneText } from './gone-text.ts';

interface StateLook {
  readonly icon: IconName;
  readonly ink: string;
  text(t: Texts): string;
}

const waitingText = (t: Texts) =>
  t(
    'این ردیف در صف است و با همگام‌سازی بعدی به سرور می‌رسد.',
    'This row is queued and will reach the server with the next sync.',
    'هذا العنصر في قائمة الانتظار وسيصل إلى الخادم مع المزامنة التالية.',
  );

const looks: Readonly<Record<AuditItemState, StateLook>> = {
  queued: { icon: 'schedule', ink: 'text-warning', text: waitingText },
  sending: { icon: 'sync', ink: 'text-primary', text: waitingText },
  failed: { icon: 'error_outline', ink: 'text-danger', text: goneText },
  orphan: { icon: 'link_off', ink: 'text-danger', text: goneText },
};

export const queuedText = (t: Texts, count: number) =>
  t(
    `${count} مورد برای ارسال به صف اضافه شد`,
    `${count} item(s) queued to send`,
    `تمت إضافة ${count} عنصر إلى قائمة الإرسال`,
  );

function useItemTexts({ collection, title, amount, currencyId, date }: SyncAuditItem) {
  const t = useTexts();
  const formatter = useAtomValue(currencyFormatterProvider);
  const label = t(...kindLabel(collection));
  return {
    label,
    // A record without a name of its own goes by its kind.
    title: title === collection ? label : title,
    amount: amount === null ? '' : formatter.format(amount, currencyId),
    date: date === null ? '' : formatJalaliDate(date),
  };
}

export function AuditRow({ item, onChanged }: { item: SyncAuditItem; onChanged: () => Promise<void> }) {
  const t = useTexts();
  const { label, title, amount, date } = useItemTexts(item);
  const { icon, ink } = looks[item.state];
  const open = async () => {
    const answer = await showAppSheet<Answer>((close) => <AuditItemSheet item={item} onAnswer={close} />);
    if (!answer) return;
    try {
      if (answer === 'discard') await discardRecord(item.collection, item.id);
      else {
        await queueAgain(item);
        showToast({ kind: 'success', icon: 'cloud_upload', title: queuedText(t, 1) });
      }
      await onChanged();
    } catch (error) {
      showErrorToast(error);
    }
  };
  return (
    <div className="pb-8">
      <AppCard onPress={() => void open()} padding="px-14 py-12" raised={false}>
        <div className="flex items-center gap-12">
          <Icon className={ink} name={icon} size={22} />
          <div className="min-w-0 grow">
            <p className="line-clamp-2 text-body-large font-bold">{title}</p>
            <p className="line-clamp-2 text-caption text-text-muted">{date ? `${label} • ${date}` : label}</p>
          </div>
          {amount && <bdi className="max-w-2/5 text-end text-label font-bold">{amount}</bdi>}
          <Icon className="text-icon-muted" name="chevron_right" size={20} />
        </div>
      </AppCard>
    </div>
  );
}

type Answer = 'create' | 'discard';

function AuditItemSheet({ item, onAnswer }: { item: SyncAuditItem; onAnswer: (answer: Answer) => void }) {
  const t = useTexts();
  const { label, title, amount, date } = useItemTexts(item);
  return (
    <AppSheetFrame title={title}>
      <p className="text-body">{looks[item.state].text(t)}</p>
      <div className="flex flex-col gap-8 pt-14">
        <DetailLine icon="category" text={label} />
        <DetailLine icon="payments" text={amount} />
        <DetailLine icon="event" text={date} />
      </div>
      <div className="grid grid-cols-2 gap-10 pt-18">
        <AppButton
          fullWidth
          icon="cloud_upload"
          label={t('ساخت روی سرور', 'Create on server', 'إنشاء على الخادم')}
          onPress={() => onAnswer('create')}
        />
        <AppButton
          fullWidth
          icon="delete_outline"
          label={t('حذف', 'Delete', 'حذف')}
          onPress={() => onAnswer('discard')}
          variant="ghost"
        />
      </div>
    </AppSheetFrame>
  );
}
