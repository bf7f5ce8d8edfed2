// The head of a group's page: how the person stands there, and what can be done about it.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { balanceOf, isOpen, sharesOwedBy, standingOf } from '#core/model/dong/standing.ts';
import type { Dong, DongMember } from '#core/model/records/dong.ts';
import { Amount, KeyFigure } from '#core/money/index.ts';
import { useOwnWorth, useRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { expensesOf, membersOf, ownMemberOf } from '../../store/groups.ts';
import { openPairsOf } from '../../store/settling.ts';
import { MemberAvatars } from '../member-avatars.tsx';
import { openMemberSettlement, openSettlement } from '../open.tsx';
import { balanceText, dongText, inviteMembersText, memberCountText, settleText } from '../texts.ts';
import { shareInviteLink } from './invite-link.ts';

/**
 * The person's own member record decides most of what is drawn here: it goes to OwnStanding for
 * the balance and to Actions for the buttons. Until it is known, the balance is left out and
 * Actions has to cope with undefined. The avatars and the count likewise wait for the member list.
 */
export function GroupHeader({ group: { id, title, inviteCode } }: { group: Dong }) {
  const t = useTexts();
  const members = useAtomValue(membersOf(id));
  const own = useAtomValue(ownMemberOf(id));
  // Destructuring a string walks it by code point, so an emoji made of two UTF-16 units is not cut
  // in half. A title of " Trip" gives "T"; an empty or blank one has no first element, and the
  // default steps in.
  const [initial = '؟'] = title.trim();
  return (
    <HeroHeader fallbackRoute="/app/dong" title={title || dongText(t)}>
      <div className="flex items-center gap-14 pt-8">
        <span
          aria-hidden="true"
          className="grid size-54 shrink-0 place-items-center rounded-16 bg-current/15 text-title font-black"
        >
          {initial}
        </span>
        {members && (
          <div className="flex flex-col gap-6 font-bold">
            <MemberAvatars members={members.slice(0, 3)} />
            {memberCountText(t, members.length)}
          </div>
        )}
      </div>
      {own && <OwnStanding own={own} />}
      {/* Whoever was taken out hands out no links. */}
      <Actions inviteCode={own?.isActive === false ? '' : inviteCode} own={own} />
    </HeroHeader>
  );
}

/**
 * The sign of the balance is told only in words, through standingOf. Both money lines get the
 * absolute value, so a balance of -500 is written as 500 under the text for that standing.
 */
function OwnStanding({ own }: { own: DongMember }) {
  const t = useTexts();
  const rials = useRials();
  const balance = balanceOf(own);
  // The hook runs in every render, as React demands, and its result decides whether the second
  // line appears at all.
  const ownWorth = useOwnWorth(Math.abs(balance));
  return (
    <div className="pt-14">
      <p className="text-label font-bold opacity-85">{balanceText(t, standingOf(balance))}</p>
      <KeyFigure text={rials(Math.abs(balance))} />
      {ownWorth && <Amount className="text-label opacity-85" text={ownWorth} />}
    </div>
  );
}

/**
 * The pay and the settle button exclude each other, since one needs owes and the other its
 * opposite. The invite button depends on neither and vanishes for a null or empty code. With no
 * button left the row has no children, and empty:hidden then takes its top padding away too.
 */
function Actions({ own, inviteCode }: { own: DongMember | undefined; inviteCode: string | null }) {
  const t = useTexts();
  const mayPay = useAtomValue(permissionSetProvider).allows('dong_transaction_pay');
  // The const assertion keeps 'tertiary' a literal type; as a plain string it might no longer fit
  // the variant property when spread into the buttons.
  const look = { color: useColors().onHero, fullWidth: true, variant: 'tertiary' } as const;
  // Hooks may not be skipped, so a missing member falls back to an empty id instead of an early
  // return. The same holds for the pairs below.
  const { value: expenses } = useAtomValue(expensesOf(own?.dongId ?? ''));
  // Whoever gets money back on the whole is not asked to pay first; each expense can still be settled by itself.
  const owes = own !== undefined && balanceOf(own) < 0;
  // Read in every render, but it matters only for somebody who does not owe on the whole, which
  // includes a balance of exactly 0.
  const pairs = useAtomValue(openPairsOf(own?.dongId ?? ''));
  // An expense counts as soon as one of the person's shares in it is open, and the whole expense
  // is handed on to openSettlement. With three expenses of which one has an open share, the list
  // has one entry. While the expenses are unknown the list is empty, so the pay button waits for
  // them.
  const owed = expenses?.filter((expense) => sharesOwedBy(expense, own?.id).some(isOpen)) ?? [];
  return (
    <div className="flex flex-wrap gap-8 pt-16 empty:hidden">
      {mayPay && owes && owed.length > 0 && (
        <div className="max-w-full grow basis-2/5">
          <AppButton
            {...look}
            icon="check_circle_outline"
            label={t('پرداختِ سهمم', 'Pay my share', 'دفع حصتي')}
            onPress={() => void openSettlement(owed)}
          />
        </div>
      )}
      {mayPay && !owes && pairs.length > 0 && (
        <div className="max-w-full grow basis-2/5">
          <AppButton
            {...look}
            icon="check_circle_outline"
            label={settleText(t)}
            onPress={() => void openMemberSettlement(own!.dongId)}
          />
        </div>
      )}
      {inviteCode && (
        <div className="max-w-full grow basis-2/5">
          <AppButton
            {...look}
            icon="person_add"
            label={inviteMembersText(t)}
            onPress={() => void shareInviteLink(inviteCode)}
          />
        </div>
      )}
    </div>
  );
}
