// How the pieces of a topic are drawn: paragraphs, steps, points, terms, and what to look out for.
import type { ReactNode } from 'react';
import type { GuideBlock } from '#core/model/guide/topic.ts';
import type { TextTriple } from '#core/model/language.ts';
import { parseMarkdownSpans } from '#core/model/markdown.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { inkOf, tintOf } from '#core/ui/theme/palette.ts';

/** Bold words stand between pairs of asterisks. */
function Text({ text }: { text: TextTriple }) {
  const t = useTexts();
  // The language is chosen before the parsing, so each translation marks its own bold words. Plain
  // spans go out as bare strings, which React accepts in a list without keys.
  return parseMarkdownSpans(t(...text)).map((span) =>
    span.bold ? (
      <b className="text-text" key={span.text}>
        {span.text}
      </b>
    ) : (
      span.text
    ),
  );
}

/**
 * A block has no field that names its kind; the property it holds tells it. Each test returns,
 * which narrows the type for the tests below, so a new kind of block needs its own branch before
 * the lists. `color` matters only to lists, for their numbers and dots.
 */
export function Block({ block, color }: { block: GuideBlock; color: string }) {
  const t = useTexts();
  if ('text' in block) return <Paragraph text={block.text} />;
  if ('tip' in block)
    return <Callout icon="lightbulb_outline" look="bg-success-soft" text={block.tip} tone="success" />;
  if ('warning' in block) {
    return <Callout icon="warning_amber" look="bg-danger-soft" text={block.warning} tone="danger" />;
  }
  if ('terms' in block) {
    // The English term is the key, so rows keep their identity when the language changes; it has
    // to be unique within the block.
    return (
      <dl className="divide-y divide-border rounded-12 border border-border">
        {block.terms.map(([term, meaning]) => (
          <div className="flex flex-wrap gap-x-8 px-12 py-10 text-body" key={term[1]}>
            <dt className="shrink-0 basis-[6.5rem] font-bold">{t(...term)}</dt>
            <dd className="min-w-0 grow basis-[9rem] text-text-secondary">
              <Text text={meaning} />
            </dd>
          </div>
        ))}
      </dl>
    );
  }
  // Text, tip, warning and terms have all returned by now, so what has no `steps` must have
  // `points`.
  const isOrdered = 'steps' in block;
  const List = isOrdered ? 'ol' : 'ul';
  return (
    <List className="flex flex-col gap-8">
      {(isOrdered ? block.steps : block.points).map((item, index) => (
        <li className="flex items-start gap-10" key={item[1]}>
          {isOrdered ? (
            <Mark color={color}>{t(`${index + 1}`, `${index + 1}`, `${index + 1}`)}</Mark>
          ) : (
            <span className="mt-[0.6em] size-6 shrink-0 rounded-full" style={{ background: color }} />
          )}
          <Paragraph text={item} />
        </li>
      ))}
    </List>
  );
}

/**
 * Used by `Block` above its own declaration, which works because components run only when
 * something renders, after the module has been evaluated.
 */
const Paragraph = ({ text }: { text: TextTriple }) => (
  <p className="min-w-0 text-body leading-[1.75] text-text-secondary">
    <Text text={text} />
  </p>
);

/** Lists read out their numbers by themselves. */
const Mark = ({ color, children }: { color: string; children: ReactNode }) => (
  <span
    aria-hidden
    className="mt-1 grid size-22 shrink-0 place-items-center rounded-full text-label font-bold"
    style={{ background: tintOf(color, 14), color: inkOf(color) }}
  >
    {children}
  </span>
);

/**
 * `look` is a complete background class, while `tone` colours the icon alone. Neither follows from
 * the other, so a caller has to pass a matching pair.
 */
interface CalloutProps {
  icon: IconName;
  look: string;
  tone: 'success' | 'danger';
  text: TextTriple;
}

const Callout = ({ icon, look, tone, text }: CalloutProps) => (
  <div className={`flex items-start gap-8 rounded-12 px-12 py-10 ${look}`}>
    <Icon className={`mt-3 shrink-0 ${tone === 'success' ? 'text-success' : 'text-danger'}`} name={icon} size={18} />
    <p className="text-body leading-[1.7]">
      <Text text={text} />
    </p>
  </div>
);
