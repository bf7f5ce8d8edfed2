// One queued change in the list: what it does, to what, and how far it got.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { connectionStatusProvider } from '#core/live/connection-status.ts';
import type { Texts } from '#core/model/language.ts';
import { kindLabel } from '#core/model/synced-kinds.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { discardQueued, type PendingOp } from '#core/storage/index.ts';
import { BusySpinner } from '#core/ui/busy-spinner.tsx';
import { Icon, type IconName } from '#core/ui/icon.tsx';
import { showAppSheet } from '#core/ui/overlays.tsx';
import { SelectionCheckMark } from '#core/ui/selection-bar.tsx';
import { SwipeToDelete } from '#core/ui/swipe-to-delete.tsx';
import { type ColorToken, colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { describeChange, refusalOf } from '../logic/queued-change.ts';
import { QueuedChangeSheet } from './queued-change-sheet.tsx';

interface StatusLook {
  readonly icon: IconName;
  readonly ink: string;
  text(t: Texts): string;
}

const statusLooks: Readonly<Record<PendingOp['status'], StatusLook>> = {
  pending: { icon: 'schedule', ink: 'text-text-muted', text: (t) => t('در انتظار', 'Pending', 'معلّق') },
  inflight: { icon: 'sync', ink: 'text-success', text: (t) => t('در حال ارسال…', 'Sending…', 'جارٍ الإرسال…') },
  failed: { icon: 'error_outline', ink: 'text-danger', text: (t) => t('ناموفق', 'Failed', 'فشل') },
};

/** What is on its way when the line breaks is waiting again. */
export function useShownStatus({ status }: PendingOp) {
  const { level } = useAtomValue(connectionStatusProvider);
  const shown = status === 'inflight' && level !== 'syncing' ? 'pending' : status;
  return { isSending: shown === 'inflight', ...statusLooks[shown] };
}

interface KindLook {
  readonly icon: IconName;
  readonly color: ColorToken;
  text(t: Texts): string;
}

const kindLooks: Readonly<Record<PendingOp['kind'], KindLook>> = {
  create: { icon: 'add', color: 'success', text: (t) => t('ایجاد', 'Create', 'إنشاء') },
  update: { icon: 'edit', color: 'info', text: (t) => t('ویرایش', 'Edit', 'تعديل') },
  delete: { icon: 'delete_outline', color: 'danger', text: (t) => t('حذف', 'Delete', 'حذف') },
  action: { icon: 'send', color: 'info', text: (t) => t('ارسال', 'Send', 'إرسال') },
};

/** "Transaction • 250,000 Toman" */
export function useChangeTitle(op: PendingOp): string {
  const t = useTexts();
  const formatter = useAtomValue(currencyFormatterProvider);
  const { amount, currencyId, name } = describeChange(op);
  const summary = amount === null ? name : formatter.format(amount, currencyId);
  const label = t(...kindLabel(op.entity));
  return summary ? `${label} • ${summary}` : label;
}

export interface QueueRowProps {
  op: PendingOp;
  /** While rows are being chosen: whether this one is. */
  selected?: boolean;
  onToggle: () => void;
}

export function QueueRow({ op, selected, onToggle }: QueueRowProps) {
  const t = useTexts();
  if (selected !== undefined) {
    return (
      <button aria-pressed={selected} className="mb-8 block w-full text-start" onClick={onToggle} type="button">
        <RowCard op={op} selected={selected}>
          <SelectionCheckMark selected={selected} />
        </RowCard>
      </button>
    );
  }
  return (
    <SwipeToDelete
      confirmMessage={t(
        'این تغییر از صف برداشته می‌شود و به سرور نمی‌رسد.',
        'This change leaves the queue and will not reach the server.',
        'سيُزال هذا التغيير من قائمة الانتظار ولن يصل إلى الخادم.',
      )}
      deletedMessage={t('از صف حذف شد', 'Removed from queue', 'أُزيل من قائمة الانتظار')}
      deletePolicy="confirmOnly"
      itemId={op.opId}
      onDelete={() => discardQueued(op.opId)}
      onPress={() => void showAppSheet(() => <QueuedChangeSheet op={op} />)}
    >
      <RowCard op={op} />
    </SwipeToDelete>
  );
}

function RowCard({ op, selected, children }: { op: PendingOp; selected?: boolean; children?: ReactNode }) {
  const t = useTexts();
  const title = useChangeTitle(op);
  const kind = kindLooks[op.kind];
  const { isSending, ink, text } = useShownStatus(op);
  const refusal = refusalOf(op);
  const isChoosing = selected !== undefined;
  const border = selected ? 'primary' : refusal ? 'danger' : isSending ? 'success' : 'border';
  const background = selected ? tintOf(colorOf('primary'), 8) : isSending ? tintOf(colorOf('success'), 6) : undefined;
  return (
    <div
      className="flex items-center gap-12 rounded-16 border-solid px-14 py-12"
      style={{ background, borderColor: colorOf(border), borderWidth: selected || isSending ? 1.5 : 1 }}
    >
      {children}
      <span
        className="grid size-38 shrink-0 place-items-center rounded-12"
        style={{ background: tintOf(colorOf(kind.color)), color: colorOf(kind.color) }}
      >
        <Icon name={kind.icon} size={20} />
        <span className="sr-only">{kind.text(t)}</span>
      </span>
      <span className="min-w-0 grow">
        <span className="line-clamp-2 text-body-large font-bold">{title}</span>
        <span className={`flex items-center gap-6 text-caption ${ink}`}>
          {isSending && !isChoosing && <BusySpinner size={12} />}
          <span className="line-clamp-2">{(refusal?.kind === 'refused' && refusal.reason) || text(t)}</span>
        </span>
      </span>
      {!isChoosing && <Icon className="text-icon-muted" name="chevron_right" size={20} />}
    </div>
  );
}
