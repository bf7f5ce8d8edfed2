// Formatted text on the screen: every piece is an element of its own, so that nothing somebody wrote becomes markup.
import { type ReactNode, useState } from 'react';
import { Link } from 'react-aria-components/Link';
import { localizedDigits } from '#core/model/format.ts';
import {
  type MarkdownBlock,
  type MarkdownRow,
  type MarkdownSpan,
  type MarkdownSpans,
  parseMarkdownBlocks,
} from '#core/model/markdown.ts';
import { useLanguage } from '#core/state/language.ts';
import { openExternalLink } from '../buttons/external-link.ts';
import { Icon } from '../icons/icon.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';

export type MarkdownImage = Extract<MarkdownBlock, { kind: 'image' }>;

interface BlockOptions {
  /** Of its own first letter where it is left out; a line may begin with a name of another script. */
  dir?: 'ltr' | 'auto';
  /** Links are only shown, not followed: in a preview. */
  isPreview?: boolean;
  /** Draws the pictures that the place keeps itself; undefined for one that it does not know. */
  picture?: ((image: MarkdownImage) => ReactNode) | undefined;
}

export interface FormattedTextProps extends BlockOptions {
  text: string;
  /** For a bubble of a conversation. */
  compact?: boolean;
}

export const FormattedText = ({ text, ...look }: FormattedTextProps) => (
  <FormattedBlocks blocks={parseMarkdownBlocks(text)} {...look} />
);

export interface FormattedBlocksProps extends BlockOptions {
  blocks: readonly MarkdownBlock[];
  compact?: boolean;
}

/** For texts of another dialect, which was read already. Each block runs the way of its own first letter. */
export const FormattedBlocks = ({ blocks, compact = false, ...options }: FormattedBlocksProps) => (
  <div
    className={`flex min-w-0 flex-col wrap-anywhere text-text ${compact ? 'gap-8 text-body leading-[1.75]' : 'gap-14 text-body-large leading-[1.95]'}`}
  >
    {blocks.map((block, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a text has no other names for its blocks
      <Block block={block} key={index} {...options} />
    ))}
  </div>
);

const headings = ['pt-14 text-headline-small', 'pt-14 text-title', 'pt-8 text-title-medium'] as const;

function Block({ block, picture, isPreview = false, dir = 'auto' }: BlockOptions & { block: MarkdownBlock }) {
  const spansOf = (spans: MarkdownSpans) => <Spans isPreview={isPreview} spans={spans} />;
  switch (block.kind) {
    case 'paragraph':
      return (
        <p className="whitespace-pre-line" dir={dir}>
          {spansOf(block.spans)}
        </p>
      );
    case 'heading': {
      // The page has its own title: the headings of a text stand below it.
      const Level = `h${Math.min(block.level + 1, 6)}` as 'h2';
      const look = headings[Math.min(block.level, headings.length) - 1]!;
      return (
        <Level className={`${look} leading-[1.6] font-bold text-text-strong`} dir={dir}>
          {spansOf(block.spans)}
        </Level>
      );
    }
    case 'quote':
      return (
        <blockquote
          className="rounded-8 border-s-3 border-primary bg-primary-soft py-10 ps-16 pe-14 whitespace-pre-line text-text-secondary"
          dir={dir}
        >
          {spansOf(block.spans)}
        </blockquote>
      );
    case 'list':
      return <List dir={dir} isPreview={isPreview} items={block.items} start={block.start} />;
    case 'code':
      return (
        <pre
          className="overflow-x-auto rounded-12 border border-divider bg-surface-muted p-14 font-mono text-caption leading-[1.6]"
          dir="ltr"
        >
          {block.text}
        </pre>
      );
    case 'rule':
      return <hr className="my-12 border-border" />;
    case 'image':
      return picture?.(block) ?? <Picture key={block.address} {...block} />;
    case 'table':
      return <Table header={block.header} isPreview={isPreview} rows={block.rows} />;
  }
}

interface ListProps {
  items: readonly MarkdownSpans[];
  start: number | undefined;
  isPreview: boolean;
  dir: 'ltr' | 'auto';
}

function List({ items, start, isPreview, dir }: ListProps) {
  const language = useLanguage();
  const Tag = start === undefined ? 'ul' : 'ol';
  return (
    <Tag className="flex flex-col gap-6">
      {items.map((spans, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: its place is what an item is known by
        <li className="flex" dir={dir} key={index}>
          <span className="w-28 shrink-0 font-bold text-primary">
            {start === undefined ? '•' : `${localizedDigits(String(start + index), language)}.`}
          </span>
          <span className="whole-words">
            <Spans isPreview={isPreview} spans={spans} />
          </span>
        </li>
      ))}
    </Tag>
  );
}

interface TableProps {
  header: MarkdownRow;
  rows: readonly MarkdownRow[];
  isPreview: boolean;
}

const cell = 'border border-border px-12 py-8 text-start';

/** Rows are as wide as the header: what is missing stays empty, what is too much is left out. */
const Table = ({ header, rows, isPreview }: TableProps) => (
  <div className="overflow-x-auto">
    <table className="border-collapse text-body whitespace-nowrap">
      <thead className="bg-surface-muted">
        <tr>
          {header.map((spans, column) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: cells are known by their column
            <th className={`${cell} font-bold`} key={column}>
              <bdi>
                <Spans isPreview={isPreview} spans={spans} />
              </bdi>
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {rows.map((row, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: rows are known by their place
          <tr key={index}>
            {header.map((_, column) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: cells are known by their column
              <td className={cell} key={column}>
                <bdi>
                  <Spans isPreview={isPreview} spans={row[column] ?? []} />
                </bdi>
              </td>
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  </div>
);

function Picture({ alt, address }: MarkdownImage) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  return (
    <div
      className={`relative overflow-hidden rounded-12 ${state === 'shown' ? '' : 'grid aspect-video place-items-center bg-surface-muted'}`}
    >
      {state === 'loading' && <BusySpinner size={22} />}
      {state === 'failed' ? (
        <Icon className="text-icon-muted" name="broken_image" />
      ) : (
        <img
          alt={alt}
          className={state === 'shown' ? 'w-full' : 'absolute size-0'}
          onError={() => setState('failed')}
          onLoad={() => setState('shown')}
          referrerPolicy="no-referrer"
          src={address}
        />
      )}
    </div>
  );
}

const styleOf = ({ bold, italic, code, strike, link }: MarkdownSpan) =>
  [
    bold && 'font-bold',
    italic && 'italic',
    code && 'bg-surface-muted font-mono',
    link ? 'text-link underline' : strike && 'line-through',
  ]
    .filter(Boolean)
    .join(' ');

const Spans = ({ spans, isPreview }: { spans: MarkdownSpans; isPreview: boolean }) =>
  spans.map((span, index) => {
    const { text, link } = span;
    const style = styleOf(span);
    if (!style) return text;
    return link && !isPreview ? (
      // biome-ignore lint/suspicious/noArrayIndexKey: a text has no other names for its pieces
      <Link className={`${style} cursor-pointer`} key={index} onPress={() => openExternalLink(link)}>
        {text}
      </Link>
    ) : (
      // biome-ignore lint/suspicious/noArrayIndexKey: a text has no other names for its pieces
      <span className={style} key={index}>
        {text}
      </span>
    );
  });
