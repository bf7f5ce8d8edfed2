// A record that the server does not have as it stands here.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { kindLabel } from '#core/model/synced-kinds.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { type AuditItemState, discardRecord, queueAgain, type SyncAuditItem } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { goneText } from './gone-text.ts';
import { DetailLine, ItemAmount } from './item-parts.tsx';

/**
 * The text is a function, so the table below can be built once and still answer in the language of
 * each render.
 */
interface StateLook {
  readonly icon: IconName;
  readonly ink: string;
  text(t: Texts): string;
}

/**
 * Used for queued and for sending: in both states the row is already on its way, and only icon and
 * ink tell them apart.
 */
const waitingText = (t: Texts) =>
  t(
    'این ردیف در صف است و با همگام‌سازی بعدی به سرور می‌رسد.',
    'This row is queued and will reach the server with the next sync.',
    'هذا العنصر في قائمة الانتظار وسيصل إلى الخادم مع المزامنة التالية.',
  );

/**
 * Typed as a record over the states, so a new state without a look fails to compile. An orphan and
 * a failed row share their explanation and differ in the icon.
 */
const looks: Readonly<Record<AuditItemState, StateLook>> = {
  queued: { icon: 'schedule', ink: 'text-warning', text: waitingText },
  sending: { icon: 'sync', ink: 'text-primary', text: waitingText },
  failed: { icon: 'error_outline', ink: 'text-danger', text: goneText },
  orphan: { icon: 'link_off', ink: 'text-danger', text: goneText },
};

export const queuedText = (t: Texts, count: number) =>
  t(
    `${count} مورد برای ارسال به صف اضافه شد`,
    `${count} items queued to send`,
    `تمت إضافة ${count} عنصر إلى قائمة الإرسال`,
  );

/** A record without a name of its own goes by its kind. */
const titleOf = (t: Texts, { collection, title }: SyncAuditItem) =>
  title === collection ? t(...kindLabel(collection)) : title;

/**
 * Draws one record as a card and carries out what the person chooses in its sheet. After a change
 * it calls onChanged, so that whoever holds the list can bring it up to date.
 */
export function AuditRow({ item, onChanged }: { item: SyncAuditItem; onChanged: () => Promise<void> }) {
  const t = useTexts();
  const language = useLanguage();
  const { collection, amount, currencyId, date } = item;
  const label = t(...kindLabel(collection));
  const { icon, ink } = looks[item.state];
  // Waits for the sheet, then acts. A sheet that closes without an answer leaves the record as it
  // is, with no toast and no call to onChanged.
  const open = async () => {
    const answer = await showAppSheet<Answer>((close) => <AuditItemSheet item={item} onAnswer={close} />);
    if (!answer) return;
    try {
      // Discarding names the record by collection and id and is not confirmed by a toast; queueing
      // takes the whole item and says that 1 was queued.
      if (answer === 'discard') await discardRecord(item.collection, item.id);
      else {
        await queueAgain(item);
        showToast({ kind: 'success', icon: 'cloud_upload', title: queuedText(t, 1) });
      }
      // Reached only when the step before it succeeded. It is awaited inside the try, so a failure
      // of the refresh shows a toast too, instead of being lost: the card starts open with void
      // and nobody else would catch it.
      await onChanged();
    } catch (error) {
      showErrorToast(error);
    }
  };
  // The amount is compared with null, so 0 is still shown. Without a date the kind stands alone,
  // with no bullet after it.
  return (
    <div className="pb-8">
      <AppCard onPress={() => void open()} padding="px-14 py-12" raised={false}>
        <div className="flex items-center gap-12">
          <Icon className={ink} name={icon} size={22} />
          <div className="flex min-w-0 grow flex-wrap items-center gap-x-12">
            <div className="min-w-0 grow basis-120">
              <p className="line-clamp-2 text-body-large font-bold">{titleOf(t, item)}</p>
              <p className="line-clamp-2 text-caption text-text-muted">
                {date === null ? label : `${label} • ${formatJalaliDateLong(date, language)}`}
              </p>
            </div>
            {amount !== null && (
              <ItemAmount amount={amount} className="text-label font-bold" currencyId={currencyId} recordId={item.id} />
            )}
          </div>
          <Icon className="text-icon-muted" name="chevron_right" size={20} />
        </div>
      </AppCard>
    </div>
  );
}

/**
 * Create leads to queueAgain, discard to discardRecord. AuditRow tests for discard alone, so a
 * third answer added here would be queued unless open is extended as well.
 */
type Answer = 'create' | 'discard';

/**
 * Changes nothing itself: both buttons only report an answer, and the row that opened the sheet
 * does the work. It offers the same two choices in all states, also for a row that is still queued
 * or being sent.
 */
function AuditItemSheet({ item, onAnswer }: { item: SyncAuditItem; onAnswer: (answer: Answer) => void }) {
  const t = useTexts();
  const language = useLanguage();
  const { collection, amount, currencyId, date } = item;
  // Title, state text, amount and date come from the same helpers as the card, so the sheet can't
  // contradict the row that was pressed.
  return (
    <AppSheetFrame title={titleOf(t, item)}>
      <p className="text-body">{looks[item.state].text(t)}</p>
      <div className="flex flex-col gap-8 pt-14">
        <DetailLine icon="category">{t(...kindLabel(collection))}</DetailLine>
        {amount !== null && (
          <DetailLine icon="payments">
            <ItemAmount amount={amount} currencyId={currencyId} recordId={item.id} />
          </DetailLine>
        )}
        {date !== null && <DetailLine icon="event">{formatJalaliDateLong(date, language)}</DetailLine>}
      </div>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(8.5rem,1fr))] gap-10 pt-18">
        <AppButton
          fullWidth
          icon="cloud_upload"
          label={t('ساخت روی سرور', 'Create on server', 'إنشاء على الخادم')}
          onPress={() => onAnswer('create')}
        />
        <AppButton
          fullWidth
          icon="delete_outline"
          label={t(...words.delete)}
          onPress={() => onAnswer('discard')}
          variant="ghost"
        />
      </div>
    </AppSheetFrame>
  );
}
