/*
 * Lists the problems of a report in a card, with a filter by state above them, and opens the
 * details of the one that is pressed. The filter isn’t kept here: a choice goes up through
 * onFilter, and the groups that come down are shown as they are, in their order and without
 * sifting. Each group becomes a row, and a press passes on nothing but its fingerprint, from which
 * the sheet gets its own, fuller report.
 */
import { words } from '#core/model/words.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { isOpenProblem, problemStates, sourceLook } from '../../logic/kinds.ts';
import type { Errors, Problem } from '../../logic/reports.ts';
import { agoText, countText, timesText, usersText } from '../../logic/texts.ts';
import { Latin, Nothing, Row, Rows } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { ProblemBadge } from './problem-badge.tsx';
import { ProblemSheet } from './problem-sheet.tsx';

/**
 * Three of these are also keys of problemStates and take their labels from there; 'all' is none
 * and has a word of its own. A regressed problem has a badge but no segment.
 */
export type ProblemFilter = 'open' | 'resolved' | 'ignored' | 'all';

export interface ProblemsProps {
  errors: Errors;
  filter: ProblemFilter;
  onFilter: (filter: ProblemFilter) => void;
}

/**
 * The number in the heading counts all the groups given, not the rows in sight: with 14 of them it
 * reads 14, though the list is given a collapsed count of 10. An empty list means two things:
 * under 'open' it is good news and says so, under any other filter there is simply nothing to
 * show.
 */
export function Problems({ errors: { groups }, filter, onFilter }: ProblemsProps) {
  const writing = useWriting();
  const { t } = writing;
  return (
    <TitledCard
      accentIcon
      icon="format_list_bulleted"
      title={t('مشکل‌ها', 'Problems', 'المشكلات')}
      trailing={<span className="text-caption font-bold text-text-muted">{countText(groups.length, writing)}</span>}
    >
      <SegmentedFilter
        label={t('کدام مشکل‌ها', 'Which problems', 'أي المشكلات')}
        onChanged={onFilter}
        segments={[
          { key: 'open', label: t(...problemStates.open) },
          { key: 'resolved', label: t(...problemStates.resolved) },
          { key: 'ignored', label: t(...problemStates.ignored) },
          { key: 'all', label: t(...words.all) },
        ]}
        selectedKey={filter}
      />
      {groups.length > 0 ? (
        <ShowMoreList collapsedCount={10}>
          {groups.map((problem) => (
            <ProblemRow key={problem.fingerprint} problem={problem} />
          ))}
        </ShowMoreList>
      ) : filter === 'open' ? (
        <EmptyNotice
          message={t(
            'هر خطای سرور با علت و مسیرش اینجا می‌آید؛ خالی بودن این فهرست یعنی سالم.',
            'Every server error comes here with its cause and path; an empty list means healthy.',
            'كل خطأ في الخادم يأتي هنا بسببه ومساره؛ القائمة الفارغة تعني أن كل شيء سليم.',
          )}
          title={t('هیچ مشکلی باز نیست', 'No open problems', 'لا مشكلات مفتوحة')}
        />
      ) : (
        <Nothing />
      )}
    </TitledCard>
  );
}

const openProblem = (fingerprint: string) => void showAppSheet(() => <ProblemSheet fingerprint={fingerprint} />);

/**
 * Wraps itself in Rows, as the list above takes each problem as a child of its own. The small
 * chart needs at least two values and one above zero: [5] and [0, 0, 0] draw none, [0, 3] does.
 * The number of times has the tone of the source only while the problem is open.
 */
function ProblemRow({ problem }: { problem: Problem }) {
  const writing = useWriting();
  const colors = useColors();
  const { fingerprint, source, kind, title, method, route, status, windowOccurrences, users, lastSeen, spark } =
    problem;
  const { icon, tone } = sourceLook(source);
  // Both parts or neither: GET with /orders gives “GET /orders”, and a route without a method
  // gives ''. The empty text is then filtered out, so that no separator is left hanging after the
  // kind.
  const place = method && route ? `${method} ${route}` : '';
  return (
    <Rows>
      <Row
        detail={
          <span className="flex flex-wrap items-center gap-x-8 gap-y-4">
            <Latin>{[kind, place].filter(Boolean).join(' • ')}</Latin>
            <ProblemBadge problem={problem} />
            {spark.length > 1 && spark.some((times) => times > 0) && (
              <span className="w-64">
                <Sparkline height={20} lineColor={colors[tone]} values={spark} />
              </span>
            )}
          </span>
        }
        leading={<IconTile icon={icon} size={36} tone={tone} />}
        onPress={() => openProblem(fingerprint)}
        title={<Latin>{title}</Latin>}
        trailing={
          <span className="text-caption text-text-muted">
            <span
              className="block font-black"
              style={isOpenProblem(status) ? { color: readableColorOf(tone) } : undefined}
            >
              {timesText(windowOccurrences, writing)}
            </span>
            <span className="block">{usersText(users, writing)}</span>
            <span className="block">{agoText(lastSeen, writing)}</span>
          </span>
        }
      />
    </Rows>
  );
}
