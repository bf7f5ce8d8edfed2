// Everything that was put into a goal and taken out, the newest first.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { signOf } from '#core/model/goals/value.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import type { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { Amount } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { depositsOfGoal } from '../../store/goals.ts';
import { useQuantities } from '../../store/quantities.ts';
import { editDeposit } from '../open.tsx';

/**
 * Lists the entries of one goal from depositsOfGoal, or a line of text when there are none. Each
 * row works out its direction, its source and the transaction recorded with it. A tap opens the
 * entry for editing and a swipe deletes it, each under its own permission. Deleting goes through
 * laterDeletion, which is given the entry and its transaction together.
 */
export function DepositsCard({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  // Turned round below with toReversed, which makes a copy. Reversing in place would change the
  // array that other readers of the atom share, and would flip the order again at each render.
  const deposits = useAtomValue(depositsOfGoal(goal.id));
  return (
    <TourTarget stepKey="hadaf.detail.ledger">
      <TitledCard icon="receipt_long" title={t('واریزها', 'Contributions', 'الإيداعات')}>
        {deposits.length === 0 && (
          <p className="text-body text-text-muted">
            {t('هنوز واریزی ثبت نشده', 'No contributions yet', 'لا إيداعات بعد')}
          </p>
        )}
        {deposits.toReversed().map((deposit) => (
          <DepositRow deposit={deposit} key={deposit.id} />
        ))}
      </TitledCard>
    </TourTarget>
  );
}

/**
 * The amount is written in the entry's own unit, which can differ from the goal's. Without the
 * permission to update, onPress is undefined and a tap does not open the editor.
 */
function DepositRow({ deposit }: { deposit: HadafVariz }) {
  const { id, tarikh, description, contributorId, transactionId } = deposit;
  const t = useTexts();
  const language = useLanguage();
  const quantities = useQuantities();
  const permissions = useAtomValue(permissionSetProvider);
  // Both the warning in the confirmation and the second deletion depend on this one value, so the
  // person is told about the transaction exactly when it goes too.
  const ownTransaction = ownTransactionOf(deposit);
  // A list, because the deletion takes lists of ids; an empty one leaves transactions alone.
  const transactions = ownTransaction ? [ownTransaction] : [];
  // The stored amount is a size without direction, so the arrow and its colour are what tells a
  // withdrawal from a deposit in the row.
  const isIn = signOf(deposit) > 0;
  // A co-saver's share wins over the rest. Without a contributor, a missing transaction id means a
  // manual entry. With a transaction id the value is false, and the filter below drops it, so the
  // caption is the date alone with no loose bullet.
  const source = contributorId
    ? t('سهمِ هم‌پس‌انداز', 'Co-saver’s share', 'حصة شريك الادخار')
    : !transactionId && t('ثبتِ دستی', 'Manual entry', 'إدخال يدوي');
  return (
    <SwipeToDelete
      alsoDeletes={transactions}
      canDelete={permissions.allows('hadaf_variz_delete')}
      confirmMessage={
        ownTransaction &&
        t(
          'تراکنشی که با این واریز ثبت شده هم حذف می‌شود. تا چند ثانیه بعد می‌توانی برش گردانی.',
          'The transaction that was recorded with it goes, too. You can undo for a few seconds.',
          'ستُحذف أيضًا المعاملة المسجلة معه. يمكنك التراجع خلال ثوانٍ.',
        )
      }
      deletedMessage={t('واریز حذف شد', 'Contribution deleted', 'تم حذف الإيداع')}
      itemId={id}
      onDelete={laterDeletion(['remove', 'hadaf-variz', [id]], ['remove', 'transaction', transactions])}
      onPress={permissions.allows('hadaf_variz_update') ? () => void editDeposit(deposit) : undefined}
      radius={16}
    >
      <div className="capped-growth flex items-center gap-12 bg-surface py-10">
        <Icon className={isIn ? 'text-success' : 'text-danger'} name={isIn ? 'north_east' : 'south_west'} size={20} />
        <span className="whole-words">
          <span className="block text-body font-bold">
            <Amount text={quantities.write(readAmount(deposit.meghdar), deposit)} wraps />
          </span>
          <span className="block text-caption text-text-muted">
            {[formatJalaliDateLong(tarikh, language), source].filter(Boolean).join(' • ')}
          </span>
          {description && <span className="line-clamp-2 text-caption text-text-muted">{description}</span>}
        </span>
      </div>
    </SwipeToDelete>
  );
}
