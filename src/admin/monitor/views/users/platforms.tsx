/*
 * Shows what users come from: platforms, Android versions, browsers and countries, for one chosen
 * period. A single report feeds all parts, and a part with no entries leaves out its heading too;
 * without platforms none of them is drawn. Bars of platforms and browsers are measured against the
 * longest row of their list, those of versions against the total of Android users.
 */
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import { platformLook } from '../../logic/kinds.ts';
import type { NamedCount, Platforms } from '../../logic/reports.ts';
import { countText, usersText, type Writing } from '../../logic/texts.ts';
import { compareVersions, type VersionOrder, versionsIn } from '../../logic/versions.ts';
import { platformsOf } from '../../store/reports.ts';
import { DaysFilter, Nothing, Remark, Row, Rows } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * The longest row gets a full bar: counts of 40 and 10 give 1 and 0.25. The 1 in front keeps the
 * result above zero, where an empty list would give -Infinity and a list of zeros a division by
 * zero.
 */
const mostOf = (rows: readonly NamedCount[]) => Math.max(1, ...rows.map(({ count }) => count));

export function PlatformsCard() {
  const writing = useWriting();
  const { t } = writing;
  const [days, setDays] = useState(30);
  const title = t('کاربران از کجا می‌آیند', 'Where users come from', 'من أين يأتي المستخدمون');
  return (
    <TitledCard accentIcon icon="devices" title={title}>
      <DaysFilter days={days} onChanged={setDays} options={[7, 30, 90]} />
      <ReportView report={platformsOf(days)} title={title}>
        {(report) =>
          report.platforms.length === 0 ? (
            <Nothing />
          ) : (
            <div className="flex flex-col gap-16 pt-12">
              <div className="flex flex-col gap-10">
                {report.platforms.map(({ name, count }) => (
                  <RankedBarRow
                    fraction={count / mostOf(report.platforms)}
                    key={name}
                    leading={<IconTile icon={platformLook(name).icon} size={36} />}
                    title={t(...platformLook(name).label)}
                    valueText={usersText(count, writing)}
                  />
                ))}
              </div>
              {report.androidVersions.length > 0 && <Versions report={report} />}
              {report.webBrowsers.length > 0 && <Browsers browsers={report.webBrowsers} />}
              {report.topCountries.length > 0 && (
                <section>
                  <PartHeading>{t('کشورها', 'Countries', 'البلدان')}</PartHeading>
                  <Rows>
                    {report.topCountries.map(({ name, count }) => (
                      <Row
                        key={name}
                        title={name}
                        trailing={<span className="text-caption">{usersText(count, writing)}</span>}
                      />
                    ))}
                  </Rows>
                </section>
              )}
            </div>
          )
        }
      </ReportView>
    </TitledCard>
  );
}

/** A few of many are still somebody. */
const shareText = (share: number, writing: Writing) => {
  // Whole percents: 0.426 gives 43, while 0.004 gives 0. The last line writes such a rounded 0 as
  // <1%, so that 0% is left for a share that really is zero.
  const percent = Math.round(share * 100);
  // Languages other than English get the Arabic percent sign.
  const sign = writing.language === 'en' ? '%' : '٪';
  return percent === 0 && share > 0 ? `<${countText(1, writing)}${sign}` : `${countText(percent, writing)}${sign}`;
};

/**
 * Leaves the order of the rows, the choice of the newest and the total to versionsIn, and keeps
 * only the order asked for. Changing it lays out the same report anew and asks for no other.
 */
function Versions({ report }: { report: Platforms }) {
  const writing = useWriting();
  const { t, language } = writing;
  const colors = useColors();
  const [order, setOrder] = useState<VersionOrder>('users');
  // Without a newest version the highlighted box is left out and no row gets the chip. `isCut`
  // adds a sentence to the remark, saying that only the most used are listed.
  const { rows, newest, users, isCut } = versionsIn(report, order);
  // With a total of 0 the share is 0 instead of NaN.
  const share = (count: number) => (users > 0 ? count / users : 0);
  // The choice of order shows from two rows up, since a single one can't be rearranged. Bars take
  // the share itself as their length: 30 of 120 users fill a quarter, even if that is the longest
  // row.
  return (
    <section>
      <PartHeading>{t('نسخه‌های اندروید', 'Android versions', 'إصدارات أندرويد')}</PartHeading>
      {newest && (
        <div className="my-10 flex flex-wrap items-center gap-14 rounded-16 border border-success/28 bg-success/9 p-14">
          <ProgressRing color={colors.success} progress={share(newest.count)} size={64} strokeWidth={7}>
            <bdi className="text-label font-black">{shareText(share(newest.count), writing)}</bdi>
          </ProgressRing>
          <div className="whole-words">
            <p className="text-caption text-text-muted">
              {t('جدیدترین نسخه‌ی در حال استفاده', 'Newest version in use', 'أحدث إصدار مستخدم')}
            </p>
            <p className="text-title font-black">{localizedDigits(newest.name, language)}</p>
            <p className="text-caption text-text-secondary">
              {t(
                `${newest.count} از ${users} کاربر اندروید`,
                `${newest.count} of ${users} Android users`,
                `${newest.count} من ${users} مستخدمي أندرويد`,
              )}
            </p>
          </div>
        </div>
      )}
      {rows.length > 1 && (
        <SegmentedFilter
          label={t('ترتیب', 'Order', 'الترتيب')}
          onChanged={setOrder}
          segments={[
            { key: 'users', label: t('پرکاربرترین', 'Most used', 'الأكثر استخدامًا') },
            { key: 'newest', label: t('جدیدترین', 'Newest', 'الأحدث') },
          ]}
          selectedKey={order}
        />
      )}
      <div className="pt-10">
        <ShowMoreList collapsedCount={6}>
          {rows.map(({ name, count }) => {
            // Goes by compareVersions and not by equal texts, so the mark follows the same rule as
            // other comparisons of versions. The check for undefined has to come first because
            // `newest.name` is read after it.
            const isNewest = newest !== undefined && compareVersions(name, newest.name) === 0;
            return (
              <div className="pb-10" key={name}>
                <RankedBarRow
                  barColor={colorOf(isNewest ? 'success' : 'primary')}
                  fraction={share(count)}
                  subtitle={shareText(share(count), writing)}
                  title={name === '?' ? t('بدون نسخه', 'No version', 'بلا إصدار') : localizedDigits(name, language)}
                  trailing={isNewest && <StatusChip label={t('جدیدترین', 'Newest', 'الأحدث')} variant="success" />}
                  valueText={usersText(count, writing)}
                />
              </div>
            );
          })}
        </ShowMoreList>
      </div>
      <Remark>
        {t(
          'هر که در این بازه به‌روز کرده، زیر هر دو نسخه شمرده می‌شود.',
          'Whoever updated in this period counts under both versions.',
          'من حدّث في هذه الفترة يُحتسب ضمن الإصدارين.',
        )}
        {isCut &&
          ` ${t('فقط پرکاربرترین‌ها آمده‌اند.', 'Only those used most are listed.', 'تظهر الأكثر استخدامًا فقط.')}`}
      </Remark>
    </section>
  );
}

/**
 * The entry named '?' gets a translated title, while other names are shown as they come. Names
 * serve as keys, so each may appear once in the list.
 */
function Browsers({ browsers }: { browsers: readonly NamedCount[] }) {
  const writing = useWriting();
  const { t } = writing;
  return (
    <section>
      <PartHeading>{t('مرورگرهای کاربران وب', 'Browsers of web users', 'متصفحات مستخدمي الويب')}</PartHeading>
      <div className="pt-8">
        <ShowMoreList collapsedCount={5}>
          {browsers.map(({ name, count }) => (
            <div className="pb-10" key={name}>
              <RankedBarRow
                barColor={colorOf('info')}
                fraction={count / mostOf(browsers)}
                title={name === '?' ? t('مرورگر نامشخص', 'Unknown browser', 'متصفح غير معروف') : name}
                valueText={usersText(count, writing)}
              />
            </div>
          ))}
        </ShowMoreList>
      </div>
    </section>
  );
}
