// For an account that was just added: has its bank's messages read from now on, and brings in what they told so far.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { ShadowPanel, ToneNoteRow } from '#core/ui/cards/accent-surfaces.tsx';
import { IconPointList } from '#core/ui/cards/hero-icon-badge.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { AccountLine } from '#features/accounts/index.ts';
import {
  allowReading,
  historyImportProvider,
  linkedAccountIdsProvider,
  MissedMessages,
  openPasting,
  SendersOfAccount,
  smsAccessProvider,
} from '#features/bank-sms/index.ts';
import { StepPage } from './step-page.tsx';

/**
 * One set of callbacks serves the whole flow: the offer alone gets onDeclined, while onDone goes
 * to whichever page is on screen. These two are the ways out of it.
 */
export interface AccountMessagesProps {
  account: HesabBanki;
  /**
   * Ends the flow for this account with any outcome short of a refusal: texts were pasted, no
   * sender was linked, or the found messages were dealt with or left for later.
   */
  onDone: () => void;
  /** The person wants none of it; further accounts are not asked about. */
  onDeclined: () => void;
}

/**
 * Picks the page anew on every render: the offer while messages cannot be read, then the sender
 * list, then what was found. No page opens the next one; a change of canRead or of the flag
 * renders this again, and the next page takes over. Access is tested first, so if canRead turned
 * false again, the offer would come back even after a link.
 */
export function AccountMessages({ account, onDone, onDeclined }: AccountMessagesProps) {
  const { canRead } = useAtomValue(smsAccessProvider);
  // Set by Continue on the sender page, not by the link itself, and never put back to false. It
  // lives as long as this component stays mounted, so a further account needs a fresh mount, for
  // instance through a key; otherwise it would start at the found messages.
  const [isLinked, setLinked] = useState(false);
  if (!canRead) return <Offer account={account} onDeclined={onDeclined} onDone={onDone} />;
  if (isLinked) return <Missed onDone={onDone} />;
  return <Link account={account} onDone={onDone} onLinked={() => setLinked(true)} />;
}

/**
 * One page in two variants: where reading is supported the main button asks for access, elsewhere
 * it opens pasting for this account. Later counts as a refusal in both and calls onDeclined,
 * unlike Later on the sender page, which leaves just this account.
 */
function Offer({ account, onDone, onDeclined }: AccountMessagesProps) {
  const t = useTexts();
  const { isSupported } = useAtomValue(smsAccessProvider);
  const [busy, setBusy] = useState(false);
  // A grant calls no callback here. Moving on is left to the parent, which swaps this page for the
  // sender list once canRead is true.
  const allow = async () => {
    setBusy(true);
    const result = await allowReading();
    setBusy(false);
    // An empty result changes nothing: the page stays, and the button can be pressed again. Any
    // other answer than 'granted' is passed on as a refusal.
    if (result && result !== 'granted') onDeclined();
  };
  // Goes on once openPasting has resolved, whatever came of it: its result is not looked at.
  const paste = async () => {
    await openPasting(account.id);
    onDone();
  };
  return (
    <StepPage
      body={
        isSupported
          ? t(
              'هر پیامکِ بانک خودش یه تراکنشِ آماده می‌شه؛ فقط تأییدش می‌کنی. اختیاریه؛ هر وقت خواستی خاموشش کن.',
              'Every bank SMS turns into a ready-made transaction; you only confirm it. Optional — turn it off anytime.',
              'كل رسالة من البنك تصبح معاملة جاهزة؛ ما عليك إلا تأكيدها. اختياري — أوقفه متى شئت.',
            )
          : t(
              'متن پیامک‌های بانکیِ این حساب رو کپی کن و اینجا بچسبون؛ وارنو خودش ازشون تراکنش می‌سازه. اختیاریه.',
              'Copy this account’s bank SMS texts and paste them here — Varnu turns them into transactions. Optional.',
              'انسخ نصوص رسائل هذا الحساب البنكية والصقها هنا — يحوّلها وارنو إلى معاملات. اختياري.',
            )
      }
      busy={busy}
      icon="sms"
      scene={{ name: 'unknownSenders', share: 0.2 }}
      primary={
        isSupported
          ? { label: t('آره، روشنش کن', 'Yes, turn it on', 'نعم، فعّلها'), icon: 'sms', onPress: () => void allow() }
          : {
              label: t('آره، پیامک‌ها رو بچسبونم', 'Yes, paste my SMS', 'نعم، ألصق الرسائل'),
              icon: 'content_paste',
              onPress: () => void paste(),
            }
      }
      secondary={{ label: t(...words.later), onPress: onDeclined }}
      title={t(
        'پیامک‌های این حساب رو هم وصل کنیم؟',
        'Connect this account’s bank SMS too?',
        'نربط رسائل هذا الحساب البنكية أيضًا؟',
      )}
    >
      <ShadowPanel>
        <AccountLine account={account} />
      </ShadowPanel>
      {isSupported ? (
        <div className="flex flex-col gap-8">
          <ToneNoteRow
            icon="phonelink_lock"
            text={t('از گوشی‌ات بیرون نمی‌رود', 'It never leaves your phone', 'لا تغادر هاتفك')}
          />
          <ToneNoteRow icon="account_balance" text={t('فقط پیامکِ بانک‌ها', 'Bank messages only', 'رسائل البنوك فقط')} />
        </div>
      ) : (
        <ToneNoteRow
          icon="content_paste"
          text={t('فقط متنی که خودت بچسبونی خونده می‌شه', 'Only the text you paste is read', 'يُقرأ فقط النص الذي تلصقه')}
        />
      )}
    </StepPage>
  );
}

interface LinkProps {
  account: HesabBanki;
  /**
   * Called by Continue while a link exists, and takes the parent to the found messages. Without a
   * link the same button calls onDone, so nobody is held here.
   */
  onLinked: () => void;
  onDone: () => void;
}

/**
 * The linking itself happens inside SendersOfAccount, which is given the account's id. This page
 * learns of it through linkedAccountIdsProvider, so the list needs no callback for it. After a
 * link the page stays until Continue is pressed.
 */
function Link({ account, onLinked, onDone }: LinkProps) {
  const t = useTexts();
  // Read from the shared set, unlike the parent's flag of the same name. While the set is
  // undefined the account counts as not linked.
  const isLinked = useAtomValue(linkedAccountIdsProvider)?.has(account.id) ?? false;
  // Depends on the boolean and not on the set, so a second sender for the same account brings no
  // second burst. An account that is already linked when the page opens does get one.
  useEffect(() => {
    if (isLinked) void burstConfetti();
  }, [isLinked]);
  return (
    <StepPage
      body={t(
        'از فهرست انتخابش کن؛ فقط همین یه بار.',
        'Pick it from the list — just this once.',
        'اختره من القائمة — مرة واحدة فقط.',
      )}
      icon="contact_phone"
      scene={{ name: 'unknownSenders', share: 0.2 }}
      primary={{ label: t('ادامه', 'Continue', 'متابعة'), onPress: isLinked ? onLinked : onDone }}
      secondary={{ label: t(...words.later), onPress: onDone }}
      title={t(
        'بانکت از چه شماره‌ای پیامک می‌ده؟',
        'Which number does your bank text from?',
        'من أي رقم يرسل بنكك الرسائل؟',
      )}
    >
      <ShadowPanel>
        <AccountLine account={account} />
        <div className="pt-12">
          <SendersOfAccount accountId={account.id} onExplain={() => void showAppSheet<void>(() => <WhatIsASender />)} />
        </div>
      </ShadowPanel>
    </StepPage>
  );
}

/**
 * The last page has no main button. It is left through the secondary one or when MissedMessages
 * reports that its list is empty, and both call the same onDone.
 */
function Missed({ onDone }: { onDone: () => void }) {
  const t = useTexts();
  // Taken as the import holds it: no account is passed in, so the count and the list are not
  // narrowed to the one just linked.
  const { state, found } = useAtomValue(historyImportProvider);
  const count = found.length;
  // A running import wins over the count: with 3 found so far the title still says that it is
  // reading, though the button already says Later. Once it no longer runs, 3 gives "3 transactions
  // found" and 0 gives "Nothing was missed".
  const title =
    state === 'running'
      ? t('دارم پیامک‌هات رو می‌خونم…', 'Reading your bank texts…', 'أقرأ رسائل البنك…')
      : count > 0
        ? t(`${count} تراکنش پیدا شد`, `${count} transactions found`, `تم العثور على ${count} معاملة`)
        : t('چیزی جا نمانده', 'Nothing was missed', 'لم يفُت شيء');
  return (
    <StepPage
      body={t(
        'یه نگاه بنداز و یک‌جا تأیید کن؛ بی‌اجازه‌ت هیچی ثبت نمی‌شه.',
        'Take a look and confirm them all at once — nothing is saved without you.',
        'ألقِ نظرة وأكّدها دفعة واحدة — لا يُحفظ شيء دون إذنك.',
      )}
      icon="history"
      scene={{ name: 'digest', share: 0.16 }}
      secondary={{
        label: count > 0 ? t(...words.later) : t(...words.next),
        onPress: onDone,
      }}
      title={title}
    >
      <MissedMessages messages={found} offersBalance onEmptied={onDone} />
    </StepPage>
  );
}

/**
 * The help sheet that Link opens through onExplain. It returns no value and touches no state, so
 * closing it leaves the sender page as it was. Its last point quotes the Later button of that
 * page; whoever renames the button has to change the text here too.
 */
function WhatIsASender() {
  const t = useTexts();
  return (
    <AppSheetFrame
      title={t(
        'سرشماره چیست و چرا مهم است؟',
        'What is a sender number and why link it?',
        'ما هو رقم المرسل ولماذا نربطه؟',
      )}
    >
      <IconPointList
        points={[
          {
            icon: 'sms',
            color: colorOf('primary'),
            title: t(
              'شماره‌ای که بانک از آن پیامک می‌فرستد',
              'The number your bank texts from',
              'الرقمُ الذي يرسل منه البنك الرسائل',
            ),
            body: t(
              'مثلاً ۵۰۰۰… یا ۱۰۰۰… ؛ آخرین پیامکِ واریز/برداشتِ بانکت را باز کن، فرستنده‌اش همین سرشماره است.',
              'Something like 5000… or 1000… — open your bank’s last deposit/withdrawal text and check the sender: that’s the sender number.',
              'مثلًا ٥٠٠٠… أو ١٠٠٠…؛ افتح آخر رسالةِ إيداع أو سحب من بنكك، مرسِلها هو رقم المرسل هذا.',
            ),
          },
          {
            icon: 'link',
            color: colorOf('info'),
            title: t(
              'تا وارنو پیامک‌های همین حساب را بشناسد',
              'So Varnu can recognise this account’s texts',
              'ليتعرّف وارنو على رسائل هذا الحساب',
            ),
            body: t(
              'با وصل‌کردنِ سرشماره به این حساب، هر واریز و برداشتی که بانک پیامک می‌کند خودش به تراکنشِ آماده تبدیل می‌شود.',
              'Once the sender is linked to this account, every deposit or withdrawal text your bank sends turns into a ready-made transaction automatically.',
              'بربط رقم المرسل بهذا الحساب، تتحول كل رسالةِ إيداع أو سحب يرسلها البنك تلقائيًا إلى معاملة جاهزة.',
            ),
          },
          {
            icon: 'verified_user',
            color: colorOf('success'),
            title: t(
              'هیچ‌چیز بدون تأیید تو ثبت نمی‌شود',
              'Nothing is recorded without your approval',
              'لا شيء يُسجَّل دون موافقتك',
            ),
            body: t(
              'وارنو فقط پیشنهاد می‌دهد؛ تو تأیید می‌کنی. متنِ پیامک‌ها از گوشی بیرون نمی‌رود.',
              'Varnu only suggests; you approve. The text of your messages never leaves your phone.',
              'وارنو يقترح فقط؛ أنت من يوافق. نصّ الرسائل لا يغادر هاتفك أبدًا.',
            ),
          },
          {
            icon: 'schedule',
            color: colorOf('warning'),
            title: t('الان نداری؟ اشکالی ندارد', 'Don’t have it right now? No problem', 'لا تملكه الآن؟ لا بأس'),
            body: t(
              '«بعداً» بزن؛ هر وقت خواستی از صفحه‌ی حساب سرشماره اضافه کن.',
              'Tap Later; you can always add a sender from the account’s page.',
              'اضغط «لاحقًا»؛ وبإمكانك إضافة رقم المرسل من صفحة الحساب في أي وقت.',
            ),
          },
        ]}
      />
    </AppSheetFrame>
  );
}
