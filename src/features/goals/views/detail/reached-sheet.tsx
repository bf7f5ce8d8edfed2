// The money for a goal is together: what did it become?
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatPercent } from '#core/model/format.ts';
import { isMoneyUnit } from '#core/model/goals/units.ts';
import type { GoalValue } from '#core/model/goals/value.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { SceneHero } from '#core/ui/scenes/scene-hero.tsx';
import { onlyAccountIdProvider, pickAccount } from '#features/accounts/index.ts';
import { showCategoryPicker } from '#features/categories/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import {
  canBecomeAsset,
  closeAsAsset,
  closeAsBought,
  closeWithPurchase,
  setGoalStatus,
  unbookedRestOf,
} from '../../store/changes.ts';
import { goalById, goalValueOf } from '../../store/goals.ts';
import { useQuantities } from '../../store/quantities.ts';
import { noticeableGap } from '../list/goal-card.tsx';
import { openGoalForm } from '../open.tsx';

/**
 * Celebrates a reached goal and lets the user settle what becomes of the money. The confetti
 * starts without being waited for, and the sheet looks the goal up by its id, so its body follows
 * the store and stays empty when no such goal is found. Reached shows the sum, its worth today and
 * how it did against inflation. Choices offers the endings: three of them save through one shared
 * busy flag with a finish step that closes the sheet and shows a toast, while raising the goal
 * only leads to the form.
 */
export function showReachedSheet(goalId: string): Promise<void> {
  void burstConfetti();
  return showAppSheet<void>(() => <ReachedSheet goalId={goalId} />);
}

function ReachedSheet({ goalId }: { goalId: string }) {
  const goal = useAtomValue(goalById(goalId));
  const t = useTexts();
  return (
    <AppSheetFrame title={t('به هدف رسیدی!', 'Goal reached!', 'تم تحقيق الهدف!')}>
      {goal && <Reached goal={goal} />}
    </AppSheetFrame>
  );
}

function Reached({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const money = useMoney();
  const quantities = useQuantities();
  const value = useAtomValue(goalValueOf(goal.id));
  const permissions = useAtomValue(permissionSetProvider);
  // Both rights are needed, to change the status and to update the goal. Without either of them
  // the sheet still celebrates, but the whole block of choices is left out, raising the goal
  // included.
  const mayClose = permissions.allows('hadaf_status') && permissions.allows('hadaf_update');
  // This is the goal's own target in its own unit. The worth further down is the current value in
  // rials and appears only when the goal is priced, so the two can differ.
  const amount = quantities.write(readAmount(goal.meghdar), goal);
  return (
    <div className="flex flex-col gap-14 text-center">
      <div className="grid place-items-center">
        <SceneHero icon="celebration" scene={{ name: 'goalReached', share: 0.18 }} />
      </div>
      <p className="text-title font-black">{t(`${amount} جمع شد`, `${amount} saved`, `تم جمع ${amount}`)}</p>
      {value.isPriced && (
        <p className="text-body text-text-muted">
          {t('ارزش امروزش: ', 'Worth today: ', 'قيمته اليوم: ')}
          <Amount text={money.ofRials(value.current)} />
        </p>
      )}
      <InflationNote {...value} />
      {mayClose && <Choices goal={goal} />}
    </div>
  );
}

function InflationNote({ isPriced, gap }: GoalValue) {
  const t = useTexts();
  const language = useLanguage();
  // The gap is a share with a sign. The sign is dropped here because the sentence tells the
  // direction: -0.08 is written as 8 percent ahead.
  const percent = formatPercent(Math.abs(gap) * 100, language);
  // A gap smaller than the threshold is passed over in both directions, and an unpriced goal gets
  // no verdict.
  if (!isPriced || Math.abs(gap) < noticeableGap) return null;
  // A negative gap means the goal did better than saving in rial, a positive one that inflation
  // took a part of it. Icon, colour and text are chosen together so that they cannot disagree.
  const [icon, tone, text]: readonly [IconName, string, string] =
    gap < 0
      ? [
          'trending_up',
          'text-success',
          t(
            `تورم را بردی؛ ${percent} جلوتر از پس‌انداز ریالی`,
            `You beat inflation: ${percent} ahead of saving in rial`,
            `تغلبت على التضخم؛ ${percent} أفضل من التوفير بالريال`,
          ),
        ]
      : [
          'info_outline',
          'text-warning',
          t(
            `رسیدی، ولی تورم ${percent} از مسیرت را خورد`,
            `You made it, though inflation ate ${percent} of the way`,
            `وصلت، لكن التضخم أكل ${percent} من الطريق`,
          ),
        ];
  return (
    <p className={`flex items-center justify-center gap-6 text-body font-bold ${tone}`}>
      <Icon name={icon} size={18} />
      {text}
    </p>
  );
}

function Choices({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const close = useCloseSheet();
  const mayBecomeAsset = useAtomValue(canBecomeAsset(goal.id));
  const onlyAccountId = useAtomValue(onlyAccountIdProvider);
  const { busy, save } = useSaving();
  // Only they tell what deposits have booked already.
  const hasTransactions = useAtomValue(transactionsProvider) !== undefined;
  // Builds the callback that save takes as its second argument; calling finish by itself closes
  // nothing. The outer call fixes the icon and title, the inner one does the work.
  const finish = (icon: IconName, title: string) => () => {
    close();
    showToast({ kind: 'success', icon, title });
  };
  const closedText = t('هدف بسته شد', 'Goal closed', 'تم إغلاق الهدف');

  // Asks step by step for what the purchase needs and saves only at the end. Leaving one of the
  // pickers ends it with nothing written and the sheet still open.
  const recordPurchase = async () => {
    const rest = unbookedRestOf(goal);
    // A rest of 0 means deposits have booked the whole sum as expenses already. Another expense
    // would count the money twice, so the goal is closed without asking for a category or an
    // account.
    if (rest === 0) {
      const allBooked = t(
        'همه‌ی این پول پیش‌تر در خرج‌ها ثبت شده؛ هدف بسته شد',
        'All of this was recorded as expenses before; goal closed',
        'كل هذا المبلغ مسجَّل سابقًا كمصروف؛ تم إغلاق الهدف',
      );
      return save(() => closeAsBought(goal), finish('flag', allBooked));
    }
    const categoryId = await showCategoryPicker({ type: 'hazine' });
    if (!categoryId) return;
    // Money that was put aside lay on an account all the while.
    const title = t('از کدام حساب پرداخت شد؟', 'Which account was it paid from?', 'من أي حساب دُفع؟');
    // Three outcomes must be kept apart. A goal not counted in money gets null, which is a valid
    // answer: no account is involved. A money goal takes the only account, or asks when there is
    // no single one. Undefined means the picker gave no answer, so the next line tests for exactly
    // that; a falsy test would also stop every goal with null.
    const accountId = isMoneyUnit(goal) ? (onlyAccountId ?? (await pickAccount({ title }))) : null;
    if (accountId === undefined) return;
    const recorded = t(
      'تراکنش ثبت شد و هدف بسته شد',
      'Expense recorded and goal closed',
      'تم تسجيل المصروف وإغلاق الهدف',
    );
    // Only the unbooked rest is passed on, not the full target, so that earlier expenses are not
    // entered again.
    return save(
      () => closeWithPurchase(goal, { rials: rest, categoryId, accountId }),
      finish('check_circle_outline', recorded),
    );
  };
  const addAsset = () => {
    const added = t('به دارایی‌هایت اضافه شد', 'Added to your assets', 'أُضيف إلى أصولك');
    void save(() => closeAsAsset(goal), finish('diamond', added));
  };
  // Saves nothing and leaves the status as it is. The sheet is closed first, then the form opens
  // with the existing goal, so it edits that goal instead of making a new one.
  const raise = () => {
    close();
    void openGoalForm({ goal });
  };
  // All the buttons are disabled while a save runs, so a second tap cannot start another ending.
  // The purchase also waits for the transactions, since without them the unbooked rest cannot be
  // told. When the goal can become an asset, that button is the prominent one and the purchase
  // steps back to the light look. The plain ending sets the status 'takmil' and records no
  // expense.
  return (
    <div className="flex flex-col gap-8 border-t border-divider pt-14">
      {mayBecomeAsset && (
        <AppButton
          disabled={busy}
          fullWidth
          icon="diamond"
          label={t('تبدیل به دارایی', 'Add to my assets', 'تحويل إلى أصل')}
          onPress={addAsset}
        />
      )}
      <AppButton
        disabled={busy || !hasTransactions}
        fullWidth
        icon="shopping_bag"
        label={t('خریدم؛ تراکنش را ثبت کن', 'I bought it: record the expense', 'اشتريته؛ سجّل المصروف')}
        onPress={() => void recordPurchase()}
        variant={mayBecomeAsset ? 'light' : 'primary'}
      />
      <AppButton
        disabled={busy}
        fullWidth
        label={t('رسیدم، ولی هنوز نخریدم', 'Reached, but not bought yet', 'وصلت لكن لم أشتر بعد')}
        onPress={() => void save(() => setGoalStatus(goal, 'takmil'), finish('flag', closedText))}
        variant="ghost"
      />
      <AppButton
        disabled={busy}
        fullWidth
        label={t('هدف را بالا می‌برم', 'Raise the goal', 'سأرفع الهدف')}
        onPress={raise}
        variant="ghost"
      />
    </div>
  );
}
