// A queued change in full, and what can be done with it: correct it, send it again, or give it up.
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { isSyncedKind } from '#core/model/synced-kinds.ts';
import { words } from '#core/model/words.ts';
import { hasEditor } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { discardQueued, type PendingOp, queueAgain, retryQueued } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { describeChange, type Refusal, refusalOf, resendingOf } from '../logic/queued-change.ts';
import { ChangeAmount, ChangeTitle, useShownStatus } from './change-look.tsx';
import { editAndResend } from './edit-and-resend.ts';
import { goneText } from './gone-text.ts';
import { DetailLine } from './item-parts.tsx';

/**
 * Shows where one queued change stands and offers the ways out of it. The sheet derives status and
 * refusal from the change, puts the refusal into words, lists amount, description and date, and
 * leaves the buttons to Repairs. Which buttons appear depends on the kind of change, its refusal
 * and whether the record has an editor. Retrying, creating and discarding close the sheet after
 * the queue call has succeeded, while editing closes it beforehand.
 */
function refusalText(t: Texts, refusal: Refusal): string {
  if (refusal.kind === 'gone') return goneText(t);
  if (refusal.kind === 'changed') {
    return t(
      'این مورد در این فاصله جای دیگری هم تغییر کرده است. با «تلاش دوباره» فقط آنچه خودت تغییر داده‌ای روی آن می‌نشیند؛ با «حذف» همان که روی سرور است می‌ماند.',
      'This item was changed elsewhere in the meantime. “Retry” puts only what you changed on top of that; “Delete” keeps what is on the server.',
      'تغيّر هذا العنصر في مكان آخر في هذه الأثناء. «إعادة المحاولة» تضع فوقه ما غيّرته أنت فقط؛ و«حذف» يُبقي ما على الخادم.',
    );
  }
  // Speaks of a deletion that was held back, so the button names need explaining: “Retry” is what
  // removes the record here, and “Delete” only drops the request.
  if (refusal.kind === 'newer') {
    return t(
      'این مورد در این فاصله جای دیگری تغییر کرده بود و حذف نشد. با «تلاش دوباره» با همان تغییرها حذف می‌شود؛ با «حذف» این درخواست از صف می‌رود و خود مورد می‌ماند.',
      'This item was changed elsewhere in the meantime, so it was not deleted. “Retry” deletes it with those changes; “Delete” takes this request off the queue, and the item stays.',
      'تغيّر هذا العنصر في مكان آخر في هذه الأثناء، فلم يُحذف. «إعادة المحاولة» تحذفه مع تلك التغييرات؛ و«حذف» يزيل هذا الطلب من قائمة الانتظار ويبقى العنصر.',
    );
  }
  // Names no retry, because the server keeps the record for as long as it is used elsewhere; the
  // way out described is to drop the change.
  if (refusal.kind === 'needed') {
    return t(
      'این مورد هنوز جای دیگری به کار می‌رود و سرور آن را نگه داشت. با «حذف» این تغییر از صف می‌رود و خود مورد می‌ماند.',
      'This item is still in use elsewhere, so the server kept it. “Delete” takes this change off the queue, and the item stays.',
      'لا يزال هذا العنصر مستخدمًا في مكان آخر، فأبقاه الخادم. «حذف» يزيل هذا التغيير من قائمة الانتظار ويبقى العنصر.',
    );
  }
  // The remaining refusals carry a reason of their own. The || also lets an empty reason fall
  // through to the general text, which ?? would show as a blank box.
  return (
    refusal.reason ||
    t(
      'سرور دلیل مشخصی برنگرداند؛ معمولاً خطای موقتی یا شبکه‌ای است. «تلاش مجدد» را بزنید.',
      'The server returned no specific reason; this is usually a temporary or network error. Try “Retry”.',
      'لم يُرجِع الخادم سببًا محددًا؛ عادةً ما يكون خطأً مؤقتًا أو في الشبكة. جرّب «إعادة المحاولة».',
    )
  );
}

/**
 * Takes status and refusal from the same useShownStatus and refusalOf as the row in the list, so
 * both describe one change in the same colour and words.
 */
export function QueuedChangeSheet({ op }: { op: PendingOp }) {
  const t = useTexts();
  const status = useShownStatus(op);
  const refusal = refusalOf(op);
  return (
    <AppSheetFrame title={<ChangeTitle op={op} />}>
      <p className="flex items-center gap-8 text-body">
        <Icon className={status.ink} name={status.icon} size={20} />
        <span className={`whole-words font-bold ${status.ink}`}>{status.text(t)}</span>
        {op.attempts > 0 && (
          <span className="text-caption text-text-muted">
            {t(`${op.attempts} بار تلاش شد`, `Tried ${op.attempts} times`, `تمت المحاولة ${op.attempts} مرة`)}
          </span>
        )}
      </p>
      {refusal && (
        <p className="mt-12 rounded-12 border border-danger/30 bg-danger/8 p-12 text-body">{refusalText(t, refusal)}</p>
      )}
      <ChangeDetails op={op} />
      <Repairs op={op} />
    </AppSheetFrame>
  );
}

function ChangeDetails({ op }: { op: PendingOp }) {
  const language = useLanguage();
  const { amount, description, date } = describeChange(op);
  // Amount and date are compared with null because 0 is a value to show: an amount of 0 still gets
  // its line, while an empty description counts as absent. With none of the three, the block is
  // left out together with its top border.
  if (amount === null && !description && date === null) return null;
  return (
    <div className="mt-14 flex flex-col gap-8 border-t border-border pt-14">
      {amount !== null && (
        <DetailLine icon="payments">
          <ChangeAmount op={op} />
        </DetailLine>
      )}
      {description && (
        <DetailLine icon="notes">
          <bdi>{description}</bdi>
        </DetailLine>
      )}
      {date !== null && <DetailLine icon="event">{formatJalaliDateTime(date, language)}</DetailLine>}
    </div>
  );
}

/**
 * A synced kind is queued by its collection and id. For the others there is no such collection to
 * name, so the waiting entry itself is retried by its opId.
 */
const createAgain = ({ opId, entity, entityId }: PendingOp): Promise<unknown> =>
  isSyncedKind(entity) ? queueAgain({ collection: entity, id: entityId }) : retryQueued(opId);

/**
 * Discarding is offered in every state; editing and resending depend on the change. At most one of
 * the create and retry buttons appears, since both hang on the single value of resending.
 */
function Repairs({ op }: { op: PendingOp }) {
  const t = useTexts();
  const close = useCloseSheet();
  // What is gone from the server is gone from the device too: it has to be made again before it can be corrected.
  const canEdit = op.kind !== 'delete' && refusalOf(op)?.kind !== 'gone' && hasEditor(op.entity);
  // Takes canEdit as well, so the choice of resending can depend on whether the edit button is
  // there. Any value other than 'create' or 'retry' leaves only the discard button in the grid.
  const resending = resendingOf(op, canEdit);
  // The sheet closes only when the change has gone through. On a rejection it stays open under an
  // error toast, so another button can still be tried.
  const closeAfter = (change: Promise<unknown>) => void change.then(() => close(), showErrorToast);
  return (
    <div className="flex flex-col gap-10 pt-18">
      {canEdit && (
        <AppButton
          fullWidth
          icon="edit"
          label={
            op.status === 'failed'
              ? t('ویرایش و ارسال دوباره', 'Edit and resend', 'تعديل وإعادة الإرسال')
              : t(...words.edit)
          }
          onPress={() => {
            // The sheet goes first, so that it does not stand over the form that opens next.
            // editAndResend keeps the op it was given and reports a missing record by toast, which
            // needs no open sheet.
            close();
            void editAndResend(op);
          }}
          variant={op.status === 'failed' ? 'primary' : 'secondary'}
        />
      )}
      <div className="grid grid-cols-[repeat(auto-fit,minmax(8.5rem,1fr))] gap-10">
        {resending === 'create' && (
          <AppButton
            fullWidth
            icon="cloud_upload"
            label={t('ساخت روی سرور', 'Create on server', 'إنشاء على الخادم')}
            onPress={() => closeAfter(createAgain(op))}
          />
        )}
        {resending === 'retry' && (
          <AppButton
            fullWidth
            icon="refresh"
            label={t(...words.retry)}
            onPress={() => closeAfter(retryQueued(op.opId))}
          />
        )}
        <AppButton
          fullWidth
          icon="delete_outline"
          label={t(...words.delete)}
          onPress={() => closeAfter(discardQueued(op.opId))}
          variant="ghost"
        />
      </div>
    </div>
  );
}
