// How the person stands with each member, and that they are even now: for who was paid by card or in cash, also by people
// without the app.
import { useAtomValue } from 'jotai';
import { usePlainRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { openPairsOf, type PairBalance } from '../../store/settling.ts';
import { openPairPayment } from '../open.tsx';
import { nameOf, settleText } from '../texts.ts';

/**
 * The list is read live from the store, so a pair that is no longer open drops out while the sheet
 * is still up. When the last one goes, the empty state takes its place. Each row leads on to a
 * payment sheet of its own, where the amount can still be changed.
 */
export function SettleMembersSheet({ groupId }: { groupId: string }) {
  const t = useTexts();
  const pairs = useAtomValue(openPairsOf(groupId));
  return (
    <AppSheetFrame title={settleText(t)}>
      <div className="flex flex-col gap-12">
        {pairs.map((pair) => (
          <PairRow key={pair.member.id} pair={pair} />
        ))}
        {pairs.length === 0 && (
          <EmptyStateView
            icon="check_circle"
            title={t('با همه بی‌حسابی', 'You are even with everybody', 'لا حساب بينك وبين أحد')}
          />
        )}
      </div>
    </AppSheetFrame>
  );
}

/** Both directions are set off: what changed hands is the rest. */
export function PairRow({ pair }: { pair: PairBalance }) {
  // Nothing is settled from this row itself: its button only hands the pair to openPairPayment.
  const t = useTexts();
  const rials = usePlainRials();
  const { member, net } = pair;
  // The amount loses its sign here, so wording, colour and button label each have to ask net for
  // the direction. A net of -200 reads as the person owing 200, in the danger colour, with the
  // button for having paid. Anything not above 0 takes that side, so the row relies on being given
  // pairs that are really open.
  const [name, amount] = [nameOf(t, member), rials(Math.abs(net))];
  return (
    <div className="capped-growth flex flex-wrap items-center gap-x-12 gap-y-8 rounded-16 border border-border p-14">
      <PersonAvatar name={member.displayName} radius={18} />
      <p className="min-w-0 grow basis-112">
        <span className="block text-body font-bold">{name}</span>
        <span className={`text-caption ${net > 0 ? 'text-success' : 'text-danger'}`}>
          {net > 0
            ? t(`${amount} به تو بدهکار است`, `owes you ${amount}`, `عليه لك ${amount}`)
            : t(`${amount} به او بدهکاری`, `you owe ${amount}`, `عليك له ${amount}`)}
        </span>
      </p>
      <AppButton
        icon="check"
        label={net > 0 ? t('گرفتم', 'Received', 'استلمت') : t('دادم', 'Paid', 'دفعت')}
        onPress={() => void openPairPayment(pair)}
        size="sm"
        variant="light"
      />
    </div>
  );
}
