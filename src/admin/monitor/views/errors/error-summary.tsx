/*
 * Sums up the errors of a period: a headline, four tiles, the share of refused requests and notes
 * on what the records lack. All of it derives from one `Errors` report. The percentages and the
 * number of unexplained errors come from the helpers in `logic/errors.ts`, and each text is made
 * once where headline, tile and explanation share it. The card keeps no state; pressing the tile
 * on app errors opens an explanation with the same title and value.
 */
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { FigureTile, Note, TileGrid } from '../../../common/index.ts';
import { refusedPercent, serverErrorPercent, unexplainedErrors } from '../../logic/errors.ts';
import type { Errors } from '../../logic/reports.ts';
import { countText, percentText, toneOf, unknownFigure } from '../../logic/texts.ts';
import { explain } from '../explain.tsx';
import { Remark } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

export function ErrorSummaryCard({ errors }: { errors: Errors }) {
  const writing = useWriting();
  const { t } = writing;
  // `s5xx` counts answers that ended in a server error, while `occurrences`, `open`, `newGroups`
  // and `regressed` come from what was recorded about errors. The two sides can differ, which is
  // what the notes at the bottom explain.
  const { s5xx, occurrences, open, newGroups, regressed, users, dropped, crashFreeRate, crashedUsers } = errors.summary;
  // Already a percentage, so unlike `crashFreeRate` it is not multiplied. It serves the headline
  // and the server error tile, where 2 and 5 are the limits of the tone once there is at least one
  // such answer.
  const share = serverErrorPercent(errors);
  const shareText = percentText(share, writing);
  // Needs both to be zero: an error recorded without a 5xx answer, or a 5xx answer without a
  // record, is enough to replace the reassuring sentence with the counts.
  const isClean = s5xx === 0 && occurrences === 0;
  // The order matters. A period without errors wins even if `open` is above zero, and the tile for
  // open problems still turns to danger then. With errors in the period, open problems give danger
  // and none give warning.
  const tone = isClean ? 'success' : open > 0 ? 'danger' : 'warning';
  // Above zero it adds a note that these 5xx answers have no recorded cause. The note on `dropped`
  // is independent of it, so both, one or neither may appear; the container hides itself when it
  // is empty.
  const unexplained = unexplainedErrors(errors);
  // Null means that the rate is not known, which differs from 0, where everybody met an error. A
  // rate of 0.97 shows as 97 percent, and its tone is judged by the remainder: 100 * (1 - 0.97) is
  // 3, between the limits 1 and 5. With null the tile is neither judged nor toned.
  const crashFree = crashFreeRate === null ? unknownFigure : percentText(crashFreeRate * 100, writing);
  const crashFreeTitle = t('کاربران بدون خطای اپ', 'Users without an app error', 'مستخدمون بلا خطأ في التطبيق');
  // Shown below the tiles in every case, even when the headline reports no errors, since 4xx
  // answers play no part in `isClean`.
  const refused = percentText(refusedPercent(errors), writing);
  return (
    <TitledCard accentIcon icon="bug_report" title={t('وضعیت خطاها', 'State of errors', 'حالة الأخطاء')}>
      <p className="flex items-start gap-10 pb-12 text-body font-bold">
        <Icon color={readableColorOf(tone)} name={isClean ? 'verified' : 'error_outline'} size={22} />
        <span className="min-w-0">
          {isClean
            ? t(
                'در این بازه خطایی ثبت نشد.',
                'No errors were recorded in this period.',
                'لم يُسجَّل أي خطأ في هذه الفترة.',
              )
            : [
                t(
                  `${s5xx} پاسخ با خطای سرور (${shareText})`,
                  `${s5xx} requests ended in a server error (${shareText})`,
                  `${s5xx} طلبات انتهت بخطأ في الخادم (${shareText})`,
                ),
                t(`${open} مشکل باز`, `${open} open problems`, `${open} مشكلات مفتوحة`),
                t(`${newGroups} تازه`, `${newGroups} new`, `${newGroups} جديدة`),
                t(`${regressed} برگشته`, `${regressed} back again`, `${regressed} عادت`),
              ].join(' • ')}
        </span>
      </p>
      <TileGrid>
        <FigureTile
          icon="error_outline"
          judged={s5xx > 0}
          title={t('خطای سرور', 'Server errors', 'أخطاء الخادم')}
          tone={s5xx > 0 ? toneOf(share, 2, 5) : undefined}
          value={shareText}
        />
        <FigureTile
          icon="bug_report"
          judged={open > 0}
          title={t('مشکل باز', 'Open problems', 'مشكلات مفتوحة')}
          tone={open > 0 ? 'danger' : undefined}
          value={countText(open, writing)}
        />
        <FigureTile
          icon="people_outline"
          title={t('کاربر درگیر', 'Affected users', 'مستخدمون متأثرون')}
          value={countText(users, writing)}
        />
        <FigureTile
          icon="phone_android"
          judged={crashFreeRate !== null}
          onPress={() =>
            explain({
              icon: 'phone_android',
              title: crashFreeTitle,
              value: crashFree,
              tone: 'info',
              meaning: [
                t(
                  'از کسانی که در این بازه آمدند، چه سهمی هیچ خطایی در اپ ندیدند.',
                  'Of those who came in this period, how many met no error in the app.',
                  'من بين من حضروا في هذه الفترة، كم منهم لم يواجه أي خطأ في التطبيق.',
                ),
                crashedUsers > 0 &&
                  t(
                    `${crashedUsers} کاربر خطا دیدند.`,
                    `${crashedUsers} users met one.`,
                    `${crashedUsers} مستخدمين واجهوا خطأ.`,
                  ),
              ]
                .filter(Boolean)
                .join(' '),
            })
          }
          title={crashFreeTitle}
          tone={crashFreeRate === null ? undefined : toneOf(100 * (1 - crashFreeRate), 1, 5)}
          value={crashFree}
        />
      </TileGrid>
      <Remark>{t(`رد شده (۴xx): ${refused}`, `Refused (4xx): ${refused}`, `مرفوضة (4xx): ${refused}`)}</Remark>
      <div className="flex flex-col gap-8 pt-8 empty:hidden">
        {unexplained > 0 && (
          <Note icon="visibility_off" tone="info">
            {t(
              `علت ${unexplained} پاسخ ۵xx ثبت نشده است؛ جایی از کد، خطا را بیرون از مسیر همیشگی برمی‌گرداند.`,
              `Nobody knows why ${unexplained} requests were answered with 5xx: somewhere the code answers past the usual way.`,
              `لا يُعرف سبب ${unexplained} طلبات أُجيب عنها بـ5xx: جزء من الكود يجيب خارج المسار المعتاد.`,
            )}
          </Note>
        )}
        {dropped > 0 && (
          <Note icon="warning_amber">
            {t(
              `سرور در شلوغی ${dropped} گزارش خطا را نگه نداشت؛ شمار پاسخ‌های ۵xx دقیق است.`,
              `While it was busy, the server kept no notes of ${dropped} errors; the number of 5xx answers is exact.`,
              `أثناء الازدحام لم يحتفظ الخادم بملاحظات عن ${dropped} أخطاء؛ عدد إجابات 5xx دقيق.`,
            )}
          </Note>
        )}
      </div>
    </TitledCard>
  );
}
