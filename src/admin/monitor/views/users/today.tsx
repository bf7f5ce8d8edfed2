/*
 * Draws the figures of the day as tiles that explain themselves when pressed. The numbers come
 * from three places, the live status, the list of the day's users and today's report, so some may
 * be known while others are still awaited. All are first put into one list of the same shape, and
 * a single loop then turns that list into tiles, so a new figure needs no more than another entry.
 */
import { useAtomValue } from 'jotai';
import type { TextTriple } from '#core/model/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import { countText } from '../../logic/texts.ts';
import { liveProvider } from '../../store/live.ts';
import { dayUsersOf, todayReportProvider } from '../../store/reports.ts';
import { explain } from '../explain.tsx';
import { useWriting } from '../writing.ts';

/**
 * The texts are kept as triples and put into words only when drawn, so an entry does not depend on
 * the language.
 */
interface TodayFigure {
  readonly icon: IconName;
  readonly label: TextTriple;
  readonly meaning: TextTriple;
  readonly hint?: TextTriple;
  /**
   * Undefined means not known yet and shows as an ellipsis; 0 is an answer and shows as a number.
   */
  readonly value: number | undefined;
  /**
   * A figure without a tone is not judged at all, which is different from being judged good.
   */
  readonly tone?: ReadableColor | undefined;
  /** So many or more. */
  readonly atLeast?: boolean;
}

/** The server names no more people of a day. */
const mostOfDay = 200;

/**
 * Needs the live status to have arrived before it is drawn: presence is read from it without a
 * check. The other two sources may still be empty.
 */
export function TodayCard() {
  const writing = useWriting();
  const { t } = writing;
  const { onlineUsers, totalSessions } = useAtomValue(liveProvider).status!.presence;
  const today = useAtomValue(todayReportProvider).value;
  // Counted from the list itself, so it can't grow past what the server names of a day. That is
  // why this figure alone can carry a plus sign.
  const active = useAtomValue(dayUsersOf('')).value?.length;
  // Used twice below, for the number and for its tone. Both 0 and undefined leave the tone out, so
  // red appears from the first failed sign-in on.
  const failed = today?.failedLoginsToday;
  const figures: readonly TodayFigure[] = [
    {
      icon: 'podcasts',
      label: ['کاربران آنلاین', 'Users online', 'المستخدمون المتصلون'],
      meaning: [
        'کسانی که همین لحظه اتصال زنده به سرور دارند.',
        'Who has a live connection to the server right now.',
        'من لديهم اتصال مباشر بالخادم الآن.',
      ],
      value: onlineUsers,
      tone: onlineUsers > 0 ? 'success' : undefined,
    },
    {
      icon: 'devices',
      label: ['نشست‌ها', 'Sessions', 'الجلسات'],
      meaning: [
        'شمار اتصال‌های باز. نشست بیشتر از کاربر یعنی کسی با چند دستگاه آنجاست.',
        'How many connections are open. More than users means that somebody has several devices.',
        'عدد الاتصالات المفتوحة. إن زادت عن المستخدمين فلدى أحدهم عدة أجهزة.',
      ],
      value: totalSessions,
    },
    {
      icon: 'groups',
      label: ['کاربران فعال امروز', 'Active today', 'النشطون اليوم'],
      meaning: [
        'کسانی که امروز دست‌کم یک درخواست به سرور زده‌اند. کار آفلاین تا وقتی همگام نشود دیده نمی‌شود.',
        'Who sent at least one request today. What is done offline shows once it is synchronised.',
        'من أرسلوا طلبًا واحدًا على الأقل اليوم. العمل دون اتصال يظهر بعد المزامنة.',
      ],
      value: active,
      atLeast: active === mostOfDay,
    },
    {
      icon: 'login',
      label: ['ورود امروز', 'Sign-ins today', 'تسجيلات الدخول اليوم'],
      meaning: [
        'شمار ورودهای موفق، نه کاربران: سه بار ورود سه بار شمرده می‌شود.',
        'How often somebody signed in; three times by one person count as three.',
        'عدد مرات الدخول الناجحة؛ ثلاث مرات لشخص واحد تُحتسب ثلاثًا.',
      ],
      value: today?.loginsToday,
    },
    {
      icon: 'person_add_alt',
      label: ['کاربران جدید امروز', 'New users today', 'مستخدمون جدد اليوم'],
      meaning: ['حساب‌هایی که امروز ساخته شده‌اند.', 'Accounts that were made today.', 'الحسابات التي أُنشئت اليوم.'],
      value: today?.newUsersToday,
    },
    {
      icon: 'gpp_bad',
      label: ['ورود ناموفق امروز', 'Failed sign-ins today', 'دخول فاشل اليوم'],
      meaning: [
        'رمز یا کد نادرست. چند مورد در روز عادی است؛ جهش ناگهانی یعنی کسی دارد حدس می‌زند.',
        'A wrong password or code. A few a day are normal; a sudden jump means that somebody is guessing.',
        'كلمة مرور أو رمز خاطئ. القليل منها يوميًا طبيعي؛ والقفزة المفاجئة تعني أن أحدهم يخمّن.',
      ],
      hint: [
        'اگر ناگهان بالا رفت، در تب «زنده» ورودهای مشکوک را ببین.',
        'If it jumps, see the suspicious sign-ins on the “Live” tab.',
        'إن قفز العدد، انظر محاولات الدخول المشبوهة في تبويب «مباشر».',
      ],
      value: failed,
      tone: failed ? 'danger' : undefined,
    },
  ];
  // Tiles are keyed by their English label, which stays the same when the language changes, so no
  // two figures may share it. The explanation gets the very text the tile shows, plus sign or
  // ellipsis included.
  return (
    <TitledCard accentIcon icon="today" title={t('امروز در یک نگاه', 'Today at a glance', 'اليوم في لمحة')}>
      <TileGrid>
        {figures.map(({ icon, label, meaning, hint, value, tone, atLeast = false }) => {
          // With 200 active users this gives 200 and a plus sign, with 199 the bare number. An
          // unknown value can't get the plus, as undefined is not equal to the limit.
          const text = value === undefined ? '…' : countText(value, writing) + (atLeast ? '+' : '');
          return (
            <FigureTile
              icon={icon}
              judged={tone !== undefined}
              key={label[1]}
              onPress={() =>
                explain({
                  icon,
                  title: t(...label),
                  value: text,
                  tone,
                  meaning: t(...meaning),
                  hint: hint && t(...hint),
                })
              }
              title={t(...label)}
              tone={tone}
              value={text}
            />
          );
        })}
      </TileGrid>
    </TitledCard>
  );
}
