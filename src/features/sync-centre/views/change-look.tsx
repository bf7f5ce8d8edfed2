// How a queued change is named and how far it got, the same in the list and in its sheet.
import { useAtomValue } from 'jotai';
import { connectionStatusProvider } from '#core/live/connection-status.ts';
import type { Texts } from '#core/model/language.ts';
import { kindLabel } from '#core/model/synced-kinds.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import type { PendingOp } from '#core/storage/index.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { ColorToken } from '#core/ui/theme/palette.ts';
import { describeChange } from '../logic/queued-change.ts';
import { ItemAmount } from './item-parts.tsx';

interface StatusLook {
  readonly icon: IconName;
  readonly ink: string;
  text(t: Texts): string;
}

/**
 * Covers each status that a queued change can have; useShownStatus picks from it after it has
 * adjusted the status.
 */
const statusLooks: Readonly<Record<PendingOp['status'], StatusLook>> = {
  pending: { icon: 'schedule', ink: 'text-text-muted', text: (t) => t('در انتظار', 'Pending', 'معلّق') },
  inflight: { icon: 'sync', ink: 'text-success', text: (t) => t('در حال ارسال…', 'Sending…', 'جارٍ الإرسال…') },
  failed: { icon: 'error_outline', ink: 'text-danger', text: (t) => t('ناموفق', 'Failed', 'فشل') },
};

/** What is on its way when the line breaks is waiting again. */
export function useShownStatus({ status }: PendingOp) {
  const { level } = useAtomValue(connectionStatusProvider);
  // Only the display changes, the stored change keeps its status. An inflight change is shown as
  // pending at any level but syncing; pending and failed pass through as they are.
  const shown = status === 'inflight' && level !== 'syncing' ? 'pending' : status;
  return { isSending: shown === 'inflight', ...statusLooks[shown] };
}

interface KindLook {
  readonly icon: IconName;
  readonly color: ColorToken;
  text(t: Texts): string;
}

/**
 * Update and action share their colour, so icon and text have to tell them apart.
 */
export const kindLooks: Readonly<Record<PendingOp['kind'], KindLook>> = {
  create: { icon: 'add', color: 'success', text: (t) => t('ایجاد', 'Create', 'إنشاء') },
  update: { icon: 'edit', color: 'info', text: (t) => t(...words.edit) },
  delete: { icon: 'delete_outline', color: 'danger', text: (t) => t(...words.delete) },
  action: { icon: 'send', color: 'info', text: (t) => t('ارسال', 'Send', 'إرسال') },
};

/**
 * Passes pricedBy as the record's id, so that a payment of the debt 'loan' hands on 'loan' and not
 * its own id; that is where the currency comes from when the change names none. An amount of 0 is
 * drawn, null draws nothing.
 */
export function ChangeAmount({ op }: { op: PendingOp }) {
  const { amount, currencyId, pricedBy } = describeChange(op);
  return amount !== null && <ItemAmount amount={amount} currencyId={currencyId} recordId={pricedBy} />;
}

/** "Transaction • 250,000 Toman" */
export function ChangeTitle({ op }: { op: PendingOp }) {
  const t = useTexts();
  const { amount, name } = describeChange(op);
  // The amount comes before the name, and the name is used only where there is no amount. An empty
  // name leaves summary empty, which drops the bullet too, so the kind stands alone.
  const summary = amount === null ? name && <bdi>{name}</bdi> : <ChangeAmount op={op} />;
  return (
    <>
      {t(...kindLabel(op.entity))}
      {summary && <> • {summary}</>}
    </>
  );
}
