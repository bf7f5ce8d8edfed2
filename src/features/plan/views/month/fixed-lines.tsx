// What cannot be moved stands folded, so that the page begins with what can.
import { formatPercent } from '#core/model/format.ts';
import type { PlanLine } from '#core/model/plan/month-answer.ts';
import { Amount, useMoney, useServerText } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';

interface ObligationsProps {
  line: PlanLine;
  income: number;
}

/**
 * Takes a single line and lists its items. Nothing in here can change an amount, so no callback is
 * passed in.
 */
export function Obligations({ line: { key, title, amountRial, items }, income }: ObligationsProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const textOf = useServerText();
  // Left empty without an income, as there is nothing to divide by. Otherwise the part is held at
  // 1 before it becomes a percentage: 12 million of 40 million gives 30, while 50 million of 40
  // million gives 100 and not 125.
  const share = income > 0 ? ` • ${formatPercent(Math.min(amountRial / income, 1) * 100, language)}` : '';
  return (
    <div id={`plan.line.${key}`}>
      <CollapsibleSection icon="lock" subtitle={money.ofRials(amountRial) + share} title={textOf(title)}>
        <p className="pb-8 text-caption text-text-muted">
          {t(
            'ثابت؛ قسطِ بانک و چکِ صادره جابه‌جا نمی‌شن',
            'Fixed; bank installments and issued cheques don’t move',
            'ثابت؛ أقساط البنك والشيكات الصادرة لا تتحرك',
          )}
        </p>
        <Amounts rows={items} />
      </CollapsibleSection>
    </div>
  );
}

interface WithoutShareProps {
  lines: readonly PlanLine[];
  /** Whether another line has something to give. */
  canLower: boolean;
}

/** While nothing is free they can get nothing. */
export function WithoutShare({ lines, canLower }: WithoutShareProps) {
  const t = useTexts();
  const count = lines.length;
  // The hint to lower another line appears only if one can be lowered, otherwise it would ask for
  // the impossible. The rows are built anew with an amount of 0, whatever amountRial the lines
  // themselves hold.
  return (
    <CollapsibleSection
      icon="flag"
      subtitle={
        canLower
          ? t(
              'یکی از ردیف‌های بالا رو کم کن تا بتونی سهمی بهشون بدی.',
              'Lower one of the lines above to give them a share.',
              'خفّض أحد البنود أعلاه لتعطيها حصة.',
            )
          : undefined
      }
      title={t(
        `${count} ردیف بدون سهم`,
        count === 1 ? '1 line without a share' : `${count} lines without a share`,
        `بنود بلا حصة: ${count}`,
      )}
    >
      <Amounts rows={lines.map(({ title }) => ({ title, amountRial: 0 }))} />
    </CollapsibleSection>
  );
}

/**
 * Shared by both sections, which is why it asks for the shape of a line's items and not for whole
 * lines. Keys by position suit it because the rows hold no state of their own.
 */
function Amounts({ rows }: { rows: PlanLine['items'] }) {
  const money = useMoney();
  const textOf = useServerText();
  return (
    <ul className="flex flex-col gap-6 text-body">
      {rows.map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two cheques of one person have one title
        <li className="capped-growth flex flex-wrap items-center gap-x-8" key={index}>
          <span className="line-clamp-2 min-w-0 grow basis-[6rem]">{textOf(row.title)}</span>
          <Amount className="ms-auto" text={money.ofRials(row.amountRial)} wraps />
        </li>
      ))}
    </ul>
  );
}
