// What the server proposes, as it sends it.
import { docOf, numberOrNull, textListOf, textOf, textOrNull } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import type { Doc } from '#core/model/record.ts';

export interface Suggestion {
  readonly id: string;
  /** The same for as long as it is the same advice. */
  readonly ref: string;
  /**
   * Sent as "class".
   */
  readonly kind: string;
  readonly title: string;
  readonly body: string;
  readonly reason: string;
  /** What its button says. */
  readonly label: string;
  readonly route: string | null;
  /** What the assistant may be asked about it. */
  readonly question: string | null;
  /**
   * Where it is to appear: "now" and the "story." values choose the tab in the feed.
   */
  readonly surface: string;
  /**
   * Its shape depends on the suggestion: it may hold a market brief or a card, so it is read only
   * where it is used.
   */
  readonly payload: Doc;
}

export interface FeedEntry {
  /**
   * Milliseconds since 1970; 0 when the date sent cannot be parsed.
   */
  readonly at: number;
  readonly status: string;
  readonly domain: string;
  readonly suggestion: Suggestion;
}

export interface FeedPage {
  readonly items: readonly FeedEntry[];
  /**
   * Sent back to get the page after this one; null when there is none.
   */
  readonly nextCursor: string | null;
}

/**
 * A suggestion without a title gets its body as the title, and the body is then left empty so that
 * the same words are not shown twice. The question is taken from "ask", or else from "draft".
 */
export function readSuggestion(sent: Doc): Suggestion {
  const { id, ref, class: kind, title, body, reason, cta, route, ask, draft, surface, payload } = sent;
  return {
    id: textOf(id),
    ref: textOf(ref),
    kind: textOf(kind),
    title: textOf(title) || textOf(body),
    body: textOf(title) ? textOf(body) : '',
    reason: textOf(reason),
    label: textOf(cta),
    route: textOrNull(route),
    question: textOrNull(ask) ?? textOrNull(draft),
    surface: textOf(surface),
    payload: docOf(payload),
  };
}

/**
 * The suggestion itself lies under "action" in each item, while time, status and domain stand
 * beside it.
 */
export function readPage(sent: unknown): FeedPage {
  const { items, nextCursor } = docOf(sent);
  return {
    items: listOf(items, ({ at, status, domain, action }) => ({
      at: Date.parse(textOf(at)) || 0,
      status: textOf(status),
      domain: textOf(domain),
      suggestion: readSuggestion(docOf(action)),
    })),
    nextCursor: textOrNull(nextCursor),
  };
}

export interface BasketItem {
  readonly name: string;
  /** In percent, over three months. */
  readonly change: number | null;
  /**
   * A word for how much the price moves, not a number.
   */
  readonly swing: string;
}

export interface Basket {
  readonly risk: string;
  readonly label: string;
  readonly items: readonly BasketItem[];
}

export interface MarketBrief {
  readonly lines: readonly string[];
  readonly baskets: readonly Basket[];
  readonly personal: string;
  readonly disclaimer: string;
}

/**
 * Most fields may come under either of two names, and the first one that is not null wins. Because
 * of ??, a return_3m_pct of 0 is kept and does not fall through to returnPct.
 */
export function readBrief(payload: Doc): MarketBrief {
  const { marketBrief, brief, baskets, personal, personalSentence, disclaimer } = payload;
  return {
    lines: textListOf(marketBrief ?? brief),
    baskets: listOf(baskets, ({ key, risk, risk_label: label, items }) => ({
      risk: textOf(key ?? risk),
      label: textOf(label),
      items: listOf(items, (item) => ({
        name: textOf(item.name),
        change: numberOrNull(item.return_3m_pct ?? item.returnPct),
        swing: textOf(item.volatility_label ?? item.volatility),
      })),
    })),
    personal: textOf(personal ?? personalSentence),
    disclaimer: textOf(disclaimer),
  };
}
