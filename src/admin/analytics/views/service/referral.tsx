/*
 * Shows how inviting went in one period, from an already loaded referral report passed in as a
 * prop. ReferralReport turns the metrics into tiles that follow an invite from sign-up through
 * qualification to the credit paid for it. Above them, FactorCard condenses the same report into
 * one ratio with a verdict in words. Both format through useWriting, and a ratio that could not be
 * calculated arrives as null and is worded differently from zero. No state is kept here;
 * everything follows from the report and the language.
 */
import { formatFixed, inSentence } from '#core/model/format.ts';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import { figureText } from '../../logic/figure-text.ts';
import type { Referral } from '../../logic/reports.ts';
import { WindowNote } from '../block.tsx';
import { explainFigure, type MetricLine, MetricTiles, useWriting } from '../figures.tsx';
import { JudgedFigure } from '../judged-figure.tsx';

/**
 * The report's window goes both to the note on top and to the tiles, so that the comparison
 * described and the one shown are the same. Rates and counts that only appear inside sentences are
 * formatted first, then woven into the captions.
 */
export function ReferralReport({ referral }: { referral: Referral }) {
  const writing = useWriting();
  const { t } = writing;
  const { codesMinted, invited, qualified, qualifyPct, activeInviters, rewardRial, subsFromCredit, window } = referral;
  // Used only in the caption for qualified invites, and only when qualifyPct is not null; without
  // a rate that caption describes what qualifying means instead.
  const share = figureText('percent', qualifyPct, writing);
  const [spent, codes] = [subsFromCredit.value, codesMinted.value].map(inSentence);
  // The tiles are meant to be read together. With 20 invites attributed and 8 qualified, the
  // second tile's caption quotes 40% of this period's invites; the count of people who brought
  // someone in then tells whether those 20 came from one person or from many. The cost tile sets
  // two units side by side: its value is the credit paid out in rials, its caption the number of
  // subscriptions bought with credit.
  const lines: readonly MetricLine[] = [
    {
      title: ['دعوت ثبت شد', 'Invites attributed', 'دعوات مسجلة'],
      explanation: [
        'کسانی که با کد دعوت کاربر دیگری ثبت‌نام کردند. خود ثبت‌نام چیزی نمی‌سازد؛ بدون شرط‌های تأیید، پنج سیم‌کارت یعنی یک اشتراک رایگان.',
        'People who registered through another user’s invite code. Registering alone mints nothing — without the qualification conditions this would be “five SIM cards = a free subscription”.',
        'من سجّلوا برمز دعوة مستخدم آخر. التسجيل وحده لا يمنح شيئًا.',
      ],
      metric: invited,
      kind: 'count',
      icon: 'person_add',
      tone: 'warning',
      caption: t('تا تأیید نشود ارزشی ندارد', 'worth nothing until it qualifies', 'لا قيمة لها حتى تتأهل'),
    },
    {
      title: ['دعوت تأیید شد', 'Invites qualified', 'دعوات مؤهلة'],
      explanation: [
        'دعوت‌هایی که مهمانشان واقعاً کار کرد، شرط‌ها را گذراند و اعتبارش پرداخت شد.',
        'Invites where the invitee did real work, met the conditions, and credit was paid out.',
        'الدعوات التي عمل ضيفها فعلًا واستوفى الشروط وصُرف رصيدها.',
      ],
      metric: qualified,
      kind: 'count',
      icon: 'verified',
      tone: 'success',
      caption:
        qualifyPct === null
          ? t('شرط‌ها را گذراند و اعتبار ساخت', 'met the conditions and minted credit', 'استوفت الشروط ومنحت رصيدًا')
          : t(`${share} از دعوت‌های این بازه`, `${share} of this period’s invites`, `${share} من دعوات هذه الفترة`),
    },
    {
      title: ['نفر کسی را آوردند', 'People brought someone in', 'أشخاص جلبوا آخرين'],
      explanation: [
        'چند کاربر متمایز در این بازه دست‌کم یک نفر آوردند. بدون این عدد، «۵۰ دعوت» می‌تواند کار یک نفر باشد.',
        'How many distinct users brought at least one person in this period. Without it, “50 invites” could be one person’s doing and the programme would look healthy when it is not.',
        'كم مستخدمًا مختلفًا جلب شخصًا واحدًا على الأقل في هذه الفترة.',
      ],
      metric: activeInviters,
      kind: 'count',
      icon: 'groups',
      tone: 'warning',
      caption: t(
        'یک نفر با ۵۰ دوست فرق دارد با ۵۰ نفر با یک دوست',
        'one person with 50 friends differs from 50 people with one each',
        'شخص مع ٥٠ صديقًا غير ٥٠ شخصًا مع صديق لكل منهم',
      ),
    },
    {
      title: ['هزینه‌ی برنامه‌ی معرفی', 'Referral programme cost', 'تكلفة برنامج الإحالة'],
      explanation: [
        'اعتباری که بابت دعوت‌های تأییدشده به کیف پول کاربران رفته. پرسش جالب این است که آیا خرج می‌شود؛ زیر عدد نوشته.',
        'Credit paid into users’ wallets for qualified invites. The interesting question is whether that credit is ever spent — the caption answers it.',
        'الرصيد المدفوع إلى محافظ المستخدمين عن الدعوات المؤهلة.',
      ],
      metric: rewardRial,
      kind: 'money',
      icon: 'account_balance_wallet',
      tone: 'gold',
      caption: t(
        `${spent} اشتراک با اعتبار گرفته شد`,
        `${spent} subscriptions redeemed with credit`,
        `${spent} اشتراكات أُخذت بالرصيد`,
      ),
    },
  ];
  // The line on claimed codes disappears at zero. The test uses the metric's value because codes
  // is already text.
  return (
    <div className="flex flex-col gap-12">
      <WindowNote window={window} />
      <FactorCard referral={referral} />
      <MetricTiles lines={lines} window={window} />
      {codesMinted.value > 0 && (
        <p className="text-caption text-text-muted">
          {t(
            `${codes} نفر در این بازه کد دعوت خود را گرفتند.`,
            `${codes} people claimed their invite code in this period.`,
            `حصل ${codes} أشخاص على رمز دعوتهم في هذه الفترة.`,
          )}
        </p>
      )}
    </div>
  );
}

/**
 * Draws text, tone and verdict from kFactor alone; the two counts are needed only for the
 * explanation opened by a press.
 */
function FactorCard({ referral: { kFactor, qualified, invited } }: { referral: Referral }) {
  const writing = useWriting();
  const { t, language } = writing;
  const title = t('ضریب k', 'k-factor', 'معامل k');
  // Three decimals are kept because the ratio is often small: 12 qualified invites over 400
  // earlier users is 0.03, which coarser rounding could flatten to zero.
  const text = kFactor === null ? '—' : formatFixed(kFactor, 3, language);
  // Null has to be tested first: JavaScript treats it as 0 in comparisons, so it would otherwise
  // end in the last branch and blame a lack of qualified invites when there was no base to divide
  // by. After that the thresholds run from high to low, so 1.2 gets success, 0.03 gets info and 0
  // gets the muted tone. The tests use the raw ratio, not the formatted text, and the tuple type
  // checks each tone against ReadableColor.
  const [tone, verdict]: readonly [ReadableColor, string] =
    kFactor === null
      ? [
          'textMuted',
          t(
            'پایه‌ی کاربر قبلی‌ای نبود که بر آن تقسیم شود.',
            'There was no earlier user base to divide by.',
            'لم تكن هناك قاعدة مستخدمين سابقة للقسمة عليها.',
          ),
        ]
      : kFactor >= 1
        ? [
            'success',
            t(
              'بالای ۱: هر کاربر بیش از یک کاربر تازه می‌آورد.',
              'Above 1: each user brings in more than one new user.',
              'أعلى من ١: كل مستخدم يجلب أكثر من مستخدم جديد.',
            ),
          ]
        : kFactor > 0
          ? [
              'info',
              t(
                'زیر ۱: دعوت کمک می‌کند ولی به‌تنهایی موتور رشد نیست.',
                'Below 1: referrals help but do not drive growth on their own.',
                'أقل من ١: الدعوات تساعد لكنها لا تقود النمو وحدها.',
              ),
            ]
          : [
              'textMuted',
              t(
                'در این بازه دعوتی تأیید نشد.',
                'No invite qualified in this period.',
                'لم تتأهل أي دعوة في هذه الفترة.',
              ),
            ];
  // The rows are context, not the two sides of the division. With 12 qualified, 40 attributed and
  // 400 users registered before the period, the factor is 12 / 400 = 0.03; dividing the two rows
  // gives 0.3, which is the share of invites that qualified. The note names the real base, which
  // has no row of its own.
  const explain = () =>
    explainFigure({
      title,
      headline: text,
      explanation: t(
        'دعوت‌های تأییدشده‌ی این بازه، تقسیم بر کسانی که می‌توانستند دعوت بفرستند.',
        'Qualified invites in this period divided by the people who could have sent them.',
        'الدعوات المؤهلة في هذه الفترة مقسومة على من كان يمكنهم إرسالها.',
      ),
      rows: [
        [t('دعوت تأیید شد', 'Invites qualified', 'دعوات مؤهلة'), figureText('count', qualified.value, writing)],
        [t('دعوت ثبت شد', 'Invites attributed', 'دعوات مسجلة'), figureText('count', invited.value, writing)],
      ],
      note: t(
        'فقط کاربرانی شمرده شده‌اند که پیش از آغاز این بازه ثبت‌نام کرده بودند: کسی که دیروز آمده فرصت دعوت نداشته است.',
        'The base counts only users registered before this period began: someone who joined yesterday had no chance to invite anyone, and counting them makes a great month look dead.',
        'تُحسب فقط من سجّلوا قبل بداية الفترة: من انضم أمس لم تتح له فرصة الدعوة.',
      ),
    });
  return <JudgedFigure figure={text} icon="share" onPress={explain} title={title} tone={tone} verdict={verdict} />;
}
