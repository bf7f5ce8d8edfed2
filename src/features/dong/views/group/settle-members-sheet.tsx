// How the person stands with each member, and that they are even now: for who was paid by card or in cash, also by people
// without the app.
import { useAtomValue } from 'jotai';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { plainMoneyProvider } from '#core/money/index.ts';
import { usePlainRials } from '#core/money/rials.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { settleWith } from '../../store/changes.ts';
import { incomeOf, openPairsOf, type PairBalance, setAsideIncome } from '../../store/settling.ts';
import { nameOf, settleText } from '../texts.ts';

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
  const t = useTexts();
  const rials = usePlainRials();
  const { member, net } = pair;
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
        label={net > 0 ? t('گرفتم', 'Got it', 'استلمت') : t('دادم', 'Paid', 'دفعت')}
        onPress={() => void settle(pair, name, amount)}
        size="sm"
        variant="light"
      />
    </div>
  );
}

async function settle({ member, net }: PairBalance, name: string, amount: string) {
  const confirmed = await showConfirmSheet({
    title: tr(`با ${name} بی‌حساب شدی؟`, `Are you even with ${name}?`, `هل صفّيت الحساب مع ${name}؟`),
    message:
      net > 0
        ? tr(
            `${amount} گرفته‌ای و همه‌ی سهم‌های باز میان تو و ${name} تسویه می‌شود.`,
            `You got ${amount}, and all open shares between you are settled.`,
            `استلمت ${amount} وتُسوّى كل الحصص المفتوحة بينكما.`,
          )
        : tr(
            `${amount} داده‌ای و همه‌ی سهم‌های باز میان تو و ${name} تسویه می‌شود.`,
            `You paid ${amount}, and all open shares between you are settled.`,
            `دفعت ${amount} وتُسوّى كل الحصص المفتوحة بينكما.`,
          ),
    confirmLabel: settleText(tr),
    icon: 'check_circle_outline',
  });
  if (!confirmed) return;
  try {
    await settleWith(member, net);
    showToast({ kind: 'success', title: tr('تسویه شد', 'Settled', 'تمت التسوية') });
    if (net > 0) await askAboutIncome(net);
  } catch (error) {
    showErrorToast(error);
  }
}

/** What came back by card was booked as an income, and would praise the month for it. */
async function askAboutIncome(net: number) {
  const income = incomeOf(net);
  if (!income) return;
  const { get } = appStore();
  const amount = get(plainMoneyProvider).own(income.mablagh, income.currencyId);
  const date = formatJalaliDateLong(income.tarikh!, get(localeControllerProvider));
  const confirmed = await showConfirmSheet({
    title: tr('همین واریز بود؟', 'Was it this deposit?', 'هل كان هذا الإيداع؟'),
    message: tr(
      `${amount} در ${date} به‌عنوان درآمد ثبت شده. اگر همین پول است، در گزارش‌ها درآمد حساب نمی‌شود؛ موجودیِ حساب همان می‌ماند.`,
      `${amount} on ${date} is recorded as income. If it is this money, reports no longer count it as income; the balance stays.`,
      `سُجّل ${amount} في ${date} كدخل. إن كان هذا المال نفسه فلن تحسبه التقارير دخلًا، ويبقى رصيد الحساب كما هو.`,
    ),
    confirmLabel: tr('بله، همین بود', 'Yes, this one', 'نعم، هو'),
    icon: 'link',
  });
  if (confirmed) await setAsideIncome(income);
}
