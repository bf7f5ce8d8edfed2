// Sets up the reading of bank messages: what it does, the permission, the accounts, and what was missed so far.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import type { Texts } from '#core/model/language.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { smsOnboardedProvider } from '#core/state/choices.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { useWindowName } from '#core/ui/pages/document-title.ts';
import { FlowEnd, FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { AccountLine, openAccountForm } from '#features/accounts/index.ts';
import { smsAccessProvider } from '../../store/access.ts';
import { accountsAtBanksProvider, areAccountsKnownProvider } from '../../store/accounts.ts';
import { historyImportProvider } from '../../store/history-import.ts';
import { heardAccountIdsProvider } from '../../store/sender-check.ts';
import { linkedAccountIdsProvider } from '../../store/senders.ts';
import { PermissionStep } from '../access/permission-step.tsx';
import { PrivacyPoints } from '../access/privacy-points.tsx';
import { HistoryStep } from '../review/history-step.tsx';
import { bankMessagesText, changeNumberText, linkText, nextText } from '../texts.ts';
import { FlowScreen, leaveFlow } from './flow-screen.tsx';
import { LinkedMark } from './linked-mark.tsx';

/**
 * Names each page the flow can show, and serves as the key into pages below. Which of them a
 * person meets, and in what order, is decided by steps: 'paste' belongs to devices where reading
 * is not supported, and the others besides 'intro' and 'done' to those where it is.
 */
type SetupStep = 'intro' | 'account' | 'permission' | 'accounts' | 'history' | 'paste' | 'done';

/**
 * Shared by the history page and the paste page, which never occur in the same list of steps.
 */
const importTitle = (t: Texts) => t('سوابقت را وارد کن', 'Import your history', 'استورد سجلك');

/**
 * Keeps the current step by name and works out the list of steps anew on each render. The name
 * must therefore stay in the list for as long as its page is open, which is why some conditions
 * are frozen at opening and one looks at the step itself.
 */
export function SetupScreen() {
  const t = useTexts();
  useWindowName(bankMessagesText(t));
  // These values are live and change when the person answers the phone's question. The frozen
  // copies below are taken from the first render.
  const { isSupported, canRead, canAsk, savesBattery } = useAtomValue(smsAccessProvider);
  // Undefined until the links have been read, which is why its uses below allow for a missing set.
  const linked = useAtomValue(linkedAccountIdsProvider);
  const setOnboarded = useSetAtom(smsOnboardedProvider);
  const hasNone = useAtomValue(accountsAtBanksProvider).length === 0;
  // Tells an empty list of accounts from one that has not been read yet. Without it the account
  // page could be put before someone who has accounts.
  const areKnown = useAtomValue(areAccountsKnownProvider);
  // As it was when the page opened: what is done meanwhile leaves no gap in the steps.
  const [lacksAccount] = useState(areKnown && hasNone);
  // Frozen because canRead turns true while the permission page is open. If the step then left the
  // list, indexOf would give -1, and next would take steps[0], sending the person back to the
  // intro.
  const [lacksPermission] = useState(!canRead);
  // The first page says all that the one with the permission would, so that it may let the phone ask itself.
  const [asksAtOnce] = useState(!canRead && canAsk && !savesBattery && !lacksAccount);
  // Held as a name and not as a position, so a step that joins or leaves the list elsewhere does
  // not change the open page.
  const [step, setStep] = useState<SetupStep>('intro');
  // The history page is left out when an import is done and none of what it found belongs to a
  // linked account. Since this can come true while that page is open, the step itself is tested
  // first and keeps the page in the list until it is left.
  const { state, found } = useAtomValue(historyImportProvider);
  // Whoever linked an account may have brought in its history on that page.
  const hasHistory = step === 'history' || state !== 'done' || found.some(({ accountId }) => linked?.has(accountId));
  // Someone without account and permission gets intro, account, permission, accounts, history,
  // done. Someone with an account, whom the phone can ask at once, gets intro, accounts, history,
  // done, because the intro takes over the permission.
  const steps: readonly SetupStep[] = isSupported
    ? [
        'intro',
        ...(lacksAccount ? (['account'] as const) : []),
        ...(lacksPermission && !asksAtOnce ? (['permission'] as const) : []),
        'accounts',
        ...(hasHistory ? (['history'] as const) : []),
        'done',
      ]
    : ['intro', 'paste', 'done'];
  // On the last step the index runs past the end, and the fallback keeps the step as it is.
  const next = () => setStep(steps[steps.indexOf(step) + 1] ?? step);
  // Only the last page sets the onboarded flag. The ways out on earlier pages call leaveFlow alone
  // and leave the flag untouched.
  const finish = () => {
    setOnboarded(true);
    leaveFlow();
  };
  // Each entry is a function, so only the page of the current step is built.
  const pages = {
    intro: () => <Intro asks={asksAtOnce} onNext={next} />,
    account: () => <FirstAccount onNext={next} />,
    permission: () => (
      <PermissionStep
        body={t(
          'تا تراکنش‌ها خودشان از پیامکِ بانک ساخته شوند، وارنو باید پیامک‌ها را روی همین گوشی بخواند.',
          'To build transactions from bank SMS automatically, Varnu needs to read messages on this phone.',
          'لكي تُنشأ المعاملات تلقائيًا من رسائل البنك، يحتاج وارنو إلى قراءة الرسائل على هذا الهاتف.',
        )}
        onGranted={next}
        onLater={leaveFlow}
      />
    ),
    accounts: () => <Accounts onNext={next} />,
    // An empty set stands in until the links are read.
    history: () => <HistoryStep accountIds={linked ?? new Set()} offersBalance onDone={next} title={importTitle(t)} />,
    paste: () => <Paste onNext={next} />,
    done: () => (
      <FlowEnd
        body={t(
          'از اینجا به بعد پیامک‌های بانکی‌ات خودکار مدیریت می‌شوند.',
          'From now on your bank messages are handled automatically.',
          'من الآن تُدار رسائل بنكك تلقائيًا.',
        )}
        onClose={finish}
        title={t('آماده‌ای!', 'You’re all set!', 'أنت جاهز!')}
      />
    ),
  };
  return (
    <FlowScreen step={step} steps={steps}>
      {pages[step]()}
    </FlowScreen>
  );
}

/**
 * Has two forms with the same title, text and button label. When asks is true, PermissionStep
 * takes the place of the page and onNext waits for the permission; otherwise the button moves on
 * directly and the points on privacy are listed here.
 */
function Intro({ asks, onNext }: { asks: boolean; onNext: () => void }) {
  const t = useTexts();
  const title = t(
    'پیامک بانکی، خودکار تراکنش می‌شود',
    'Bank SMS becomes a transaction, automatically',
    'رسالة البنك تصبح معاملة تلقائيًا',
  );
  const body = t(
    'هر پیامکِ خرید یا واریز از بانک، خودش به یک تراکنشِ آماده تبدیل می‌شود؛ فقط تأییدش می‌کنی.',
    'Every purchase or deposit SMS from your bank turns into a ready-made transaction on its own; you only confirm it.',
    'كل رسالة شراء أو إيداع من البنك تتحول وحدها إلى معاملة جاهزة؛ ما عليك إلا تأكيدها.',
  );
  const label = t('شروع', 'Start', 'ابدأ');
  // Reached only if the account and permission steps are both left out, so a granted permission
  // leads straight to the accounts.
  if (asks) return <PermissionStep body={body} onGranted={onNext} onLater={leaveFlow} opening={{ title, label }} />;
  return (
    <FlowQuestion
      body={body}
      icon="sms"
      scene={{ name: 'smsInbox', share: 0.28 }}
      label={label}
      onAnswer={onNext}
      onOther={leaveFlow}
      title={title}
    >
      <PrivacyPoints />
    </FlowQuestion>
  );
}

/** Messages belong to an account: who has none is asked for it before the phone is. */
function FirstAccount({ onNext }: { onNext?: () => void }) {
  // As a step of its own this page gets onNext. Inside Accounts it gets none, because there the
  // list takes its place once an account at a bank exists.
  const t = useTexts();
  return (
    <FlowQuestion
      body={t(
        'اول یک حساب بانکی بساز، بعد سرشماره‌ی پیامکش را اضافه کن.',
        'First create a bank account, then add its SMS sender number.',
        'أنشئ حسابًا بنكيًا أولًا، ثم أضف رقم مرسل رسائله.',
      )}
      icon="account_balance"
      scene={{ name: 'bankFees' }}
      label={t('ساختِ حساب بانکی', 'Create bank account', 'إنشاء حساب بنكي')}
      labelIcon="add"
      onAnswer={async () => {
        // A form closed without an account leaves the person on this page, and so does a cash
        // account, since no bank writes for it.
        const account = await openAccountForm();
        if (account && account.noe !== 'cash') onNext?.();
      }}
      onOther={leaveFlow}
      title={t('هنوز حساب بانکی نداری', 'You don’t have a bank account yet', 'ليس لديك حساب بنكي بعد')}
    />
  );
}

/**
 * Lists the accounts at banks with one of three things beside each: the mark if its messages are
 * heard, a button to change the number if it is linked but not heard, or a button to link it.
 */
function Accounts({ onNext }: { onNext: () => void }) {
  const t = useTexts();
  const isRead = useAtomValue(areAccountsKnownProvider);
  const accounts = useAtomValue(accountsAtBanksProvider);
  const linked = useAtomValue(linkedAccountIdsProvider);
  const heard = useAtomValue(heardAccountIdsProvider);
  // Counts accounts that are heard, not those merely linked. With three accounts, two linked and
  // one of these heard, the count is 1 and the way on is open. At 0 the main button is not ready
  // and leaving is offered instead.
  const count = accounts.filter(({ id }) => heard?.has(id)).length;
  // Waits for the read to finish: until then an empty list proves nothing, and the skeleton is
  // shown.
  if (isRead && accounts.length === 0) return <FirstAccount />;
  return (
    <FlowQuestion
      body={
        count > 0
          ? t(
              `${count} حساب وصل است. بقیه را هم همین‌جا وصل کن یا برو بعدی.`,
              `${count} linked. Link the rest here too, or continue.`,
              `${count} مرتبط. اربط البقية هنا أو تابع.`,
            )
          : t(
              'روی هر حساب بزن تا پیامکِ بانکش وصل شود. برای ادامه دست‌کم یکی لازم است.',
              'Tap an account to link its bank SMS. Link at least one to continue.',
              'اضغط على حساب لربط رسائل بنكه. اربط حسابًا واحدًا على الأقل للمتابعة.',
            )
      }
      icon="account_balance"
      scene={{ name: 'bankFees', share: 0.2 }}
      isReady={count > 0}
      label={nextText(t)}
      onAnswer={onNext}
      onOther={count > 0 ? undefined : leaveFlow}
      title={t('کدام حساب‌ها را وصل کنیم؟', 'Which accounts should we link?', 'أي الحسابات نربط؟')}
    >
      {isRead && linked && heard ? (
        <ShadowPanel>
          <ul className="flex flex-col gap-12">
            {accounts.map((account) => (
              <li key={account.id}>
                <AccountLine account={account}>
                  {heard.has(account.id) ? (
                    <LinkedMark accountId={account.id} />
                  ) : (
                    <AppButton
                      icon={linked.has(account.id) ? 'edit' : 'sms'}
                      label={linked.has(account.id) ? changeNumberText(t) : linkText(t)}
                      onPress={() => void pushRoute(`/app/sms-link?account=${account.id}`)}
                      size="sm"
                      variant="light"
                    />
                  )}
                </AccountLine>
              </li>
            ))}
          </ul>
          <AppButton
            icon="add"
            label={t('حسابِ دیگر', 'Another account', 'حساب آخر')}
            onPress={() => void openAccountForm()}
            size="sm"
            variant="link"
          />
        </ShadowPanel>
      ) : (
        <LoadingSkeleton blocks={1} padding="none" />
      )}
    </FlowQuestion>
  );
}

/**
 * The main button opens the paste page through the router and leaves the step as it is, so the
 * flow moves on only by the second button.
 */
function Paste({ onNext }: { onNext: () => void }) {
  const t = useTexts();
  return (
    <FlowQuestion
      body={t(
        'روی این دستگاه، متنِ پیامک را دستی می‌چسبانی و وارنو آن را به تراکنش تبدیل می‌کند.',
        'On this device you paste the SMS text and Varnu turns it into a transaction.',
        'على هذا الجهاز تلصق نص الرسالة بيدك ويحوّله وارنو إلى معاملة.',
      )}
      icon="content_paste"
      scene={{ name: 'digest' }}
      label={t('چسباندنِ پیامک‌ها', 'Paste messages', 'لصق الرسائل')}
      labelIcon="content_paste"
      onAnswer={() => void pushRoute('/app/sms-paste-import')}
      onOther={onNext}
      otherLabel={nextText(t)}
      title={importTitle(t)}
    />
  );
}
