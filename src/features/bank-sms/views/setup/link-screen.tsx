// Links an account to the number from which its bank writes: which number it is, what it wrote so far, and what of that
// is still missing here.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { useWindowName } from '#core/ui/pages/document-title.ts';
import { FlowEnd, FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { bankAccountsByIdProvider, bankLabel, detectBank } from '#features/accounts/index.ts';
import { latestBalanceOf } from '../../logic/review.ts';
import { smsAccessProvider } from '../../store/access.ts';
import { areAccountsKnownProvider } from '../../store/accounts.ts';
import type { SenderCheck } from '../../store/sender-check.ts';
import { PermissionStep } from '../access/permission-step.tsx';
import { PasteScreen } from '../paste/paste-screen.tsx';
import { HistoryStep } from '../review/history-step.tsx';
import { bankMessagesText } from '../texts.ts';
import { BalanceStep } from './balance-step.tsx';
import { FlowScreen, leaveFlow } from './flow-screen.tsx';
import { NumberStep } from './number-step.tsx';
import { ResultStep } from './result-step.tsx';

/**
 * Guides a person through linking one account to its bank's number, from permission over the
 * number and its check to the offers that follow. The flow component holds the step, the number
 * and the check result; the list of steps is derived from these on each render, so steps that have
 * nothing to show drop out. Most pages move on through next, which follows that list.
 */
type LinkStep = 'permission' | 'sender' | 'result' | 'offer' | 'history' | 'balance' | 'done' | 'saved';

/**
 * Without support for reading messages the paste screen is shown, whatever account is asked for.
 * An account that is not found counts as loading until the accounts are known, and only then as
 * missing.
 */
export function LinkScreen() {
  const isRead = useAtomValue(areAccountsKnownProvider);
  const account = useAtomValue(bankAccountsByIdProvider).get(usePage().query.get('account') ?? '');
  const { isSupported } = useAtomValue(smsAccessProvider);
  if (!isSupported) return <PasteScreen />;
  return account ? <LinkFlow account={account} /> : <NotFoundPage loading={!isRead} />;
}

function LinkFlow({ account }: { account: HesabBanki }) {
  const t = useTexts();
  useWindowName(bankMessagesText(t));
  const accountId = account.id;
  const name = account.name || bankLabel(t, detectBank(account.bank));
  const { canRead } = useAtomValue(smsAccessProvider);
  // Remembers the state at the start. Once permission is granted canRead can turn true, and a list
  // built from it would lose its first step midway, shifting the progress.
  const [neededPermission] = useState(!canRead);
  const [step, setStep] = useState<LinkStep>(canRead ? 'sender' : 'permission');
  // Kept here and not in the number step, so the number is still there when the person returns
  // from the result to change it.
  const [number, setNumber] = useState<string>();
  const [check, setCheck] = useState<SenderCheck>();
  const balance = check && latestBalanceOf(check.messages);
  // Before the check, history and balance are assumed to exist, so the progress starts with the
  // longer list and can only lose those steps afterwards.
  const hasHistory = !check || check.messages.length > 0;
  // With reading already allowed, 4 messages and a stated balance, the list is sender, result,
  // offer, balance, done. With no messages and no balance it is sender, result, saved. The history
  // step is listed only while it is open, so skipping the offer leads straight past it.
  const steps: readonly LinkStep[] = [
    ...(neededPermission ? (['permission'] as const) : []),
    'sender',
    'result',
    ...(hasHistory ? (['offer'] as const) : []),
    ...(step === 'history' ? (['history'] as const) : []),
    ...(!check || balance ? (['balance'] as const) : []),
    hasHistory ? 'done' : 'saved',
  ];
  // Relies on the current step being in the list. From offer it gives balance if there is one,
  // else done; past the end it falls back to done.
  const next = () => setStep(steps[steps.indexOf(step) + 1] ?? 'done');
  const historyTitle = t(
    'تراکنش‌های سه ماهِ گذشته را هم بیاورم؟',
    'Bring in the last 3 months too?',
    'هل أجلب معاملات الأشهر الثلاثة الماضية أيضًا؟',
  );
  // The pages are functions so that only the current one is built. The others may rest on values
  // that do not exist yet, such as the check before the number was entered.
  const pages = {
    permission: () => (
      <PermissionStep
        body={t(
          `تا «${name}» خودش به‌روز بماند، وارنو باید پیامک‌های بانک را روی همین گوشی بخواند.`,
          `To keep “${name}” up to date by itself, Varnu needs to read bank SMS on this phone.`,
          `ليبقى «${name}» محدّثًا تلقائيًا، يحتاج وارنو لقراءة رسائل البنك على هذا الهاتف.`,
        )}
        onGranted={next}
        onLater={leaveFlow}
      />
    ),
    sender: () => (
      <NumberStep
        accountId={accountId}
        name={name}
        number={number}
        onChecked={(found) => {
          // Stored together with the step, so the result page finds its check and the steps after
          // it are settled by what was found.
          setCheck(found);
          setStep('result');
        }}
        onChanged={setNumber}
      />
    ),
    result: () => (
      <ResultStep
        accountId={accountId}
        check={check!}
        number={number!}
        onChange={() => setStep('sender')}
        onNext={next}
      />
    ),
    // Yes sets the history step directly, because it is not in the list until it is the current
    // one and next could not reach it.
    offer: () => (
      <FlowQuestion
        body={t(
          'پیامک‌های قبلیِ همین حساب را مرور می‌کنی و هرکدام را خواستی ثبت می‌کنی.',
          'Review this account’s earlier SMS and record the ones you want.',
          'راجع رسائل هذا الحساب السابقة وسجّل ما تريد منها.',
        )}
        icon="history"
        scene={{ name: 'digest' }}
        label={t('آره، بیاور', 'Yes, bring them', 'نعم، اجلبها')}
        onAnswer={() => setStep('history')}
        onOther={next}
        otherLabel={t('رد شو', 'Skip', 'تخطَّ')}
        title={historyTitle}
      />
    ),
    history: () => <HistoryStep accountIds={new Set([accountId])} onDone={next} title={historyTitle} />,
    // The balance is present here, since after the check this step is listed only if one was
    // found.
    balance: () => <BalanceStep accountId={accountId} balance={balance!} onNext={next} />,
    done: () => (
      <FlowEnd
        body={t(
          'از این به بعد پیامک‌های بانکِ این حساب خودکار خوانده می‌شود و برای ثبت جلوی چشمت می‌آید.',
          'From now on this account’s bank SMS are read automatically and shown to you to record.',
          'من الآن تُقرأ رسائل بنك هذا الحساب تلقائيًا وتُعرض عليك للتسجيل.',
        )}
        onClose={leaveFlow}
        title={t(`«${name}» وصل شد`, `“${name}” is linked`, `تم ربط «${name}»`)}
      />
    ),
    // Ends the flow in place of done when the check brought no messages, so the text confirms the
    // saved number but not that it is the right one.
    saved: () => (
      <FlowEnd
        body={t(
          'هنوز پیامکِ تراکنشی از این شماره نیامده است. اولین پیامک نشان می‌دهد که شماره درست است یا نه.',
          'No transaction SMS has come from this number yet. The first one will show whether it’s the right one.',
          'لم تصل رسالة معاملة من هذا الرقم بعد. الرسالة الأولى ستبيّن هل هو الرقم الصحيح.',
        )}
        onClose={leaveFlow}
        scene={{ name: 'unknownSenders', share: 0.2 }}
        title={t(`شماره‌ی «${name}» ذخیره شد`, `The number for “${name}” is saved`, `حُفظ رقم «${name}»`)}
      />
    ),
  };
  return (
    <FlowScreen step={step} steps={steps}>
      {pages[step]()}
    </FlowScreen>
  );
}
