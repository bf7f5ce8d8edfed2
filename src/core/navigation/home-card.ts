// A kind of card that a person can place on home. A feature gives its own; home arranges them and knows nothing else.
import type { Getter } from 'jotai';
import type { ComponentType } from 'react';
import type { HomeWidgetSize, SetupStage } from '#core/model/enums.ts';
import type { Explanation } from '#core/model/explanation.ts';
import type { CardGlance } from '#core/model/glance.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

/** A card as it stands on somebody's home. */
export interface PlacedCard {
  readonly id: string;
  /** The kind of card. */
  readonly key: string;
  readonly size: HomeWidgetSize;
  /** The card's own settings, as the card wrote them. */
  readonly config: Doc;
}

export interface HomeCardProps {
  readonly card: PlacedCard;
  /** Shows what can be done with the card, for those that draw their own frame. */
  readonly openOptions: () => void;
  readonly keepSettings: (config: Doc) => void;
}

export interface ExplanationStep {
  readonly label: string;
  readonly icon?: IconName;
  readonly onPress: () => void;
}

/** Undefined while something of it is being read, null when there is nothing to tell. Amounts are covered as on the card. */
export type GlanceOf = (get: Getter, card: PlacedCard) => CardGlance | null | undefined;

/** Completes with the new settings, or with nothing when they stay as they are. */
type CardStep = (card: PlacedCard) => Promise<Doc | undefined>;

/** One more thing to do with a placed card, listed in its menu. */
export interface HomeCardAction {
  readonly title: TextTriple;
  readonly icon: IconName;
  readonly run: CardStep;
}

export interface HomeCard {
  /** Stands in stored layouts and in links: it never changes. */
  readonly key: string;
  readonly title: TextTriple;
  /** What the guided tour says of it, in a sentence. */
  readonly about?: TextTriple;
  readonly icon: IconName;
  readonly sizes: readonly HomeWidgetSize[];
  readonly usualSize: HomeWidgetSize;
  /** In pixels, for a card unlike others of its size: so much room is kept until its view has come. */
  readonly height?: number;
  /** What the person's role must allow. */
  readonly permission?: string;
  /** From this stage on it is offered, and usual if it is; from the first day without it. */
  readonly firstStage?: SetupStage;
  /** It may be placed more than once, each with its own settings. */
  readonly repeats?: boolean;
  /** It stands on the home of everybody who did not take it away. */
  readonly isUsual?: boolean;
  /** The address of all that the card shows a part of: "All" leads there from its title. */
  readonly page?: string;
  readonly view: () => Promise<ComponentType<HomeCardProps>>;
  /** The view draws its own title and frame. */
  readonly hasOwnFrame?: boolean;
  /** Its rows answer a long touch themselves; on other cards one leads to the arrangement of home. */
  readonly hasOwnLongPress?: boolean;
  /** Asks for the card's settings; also when it is being placed. */
  readonly askSettings?: CardStep;
  /** The sizes that have settings; all of them without it. */
  readonly sizesWithSettings?: readonly HomeWidgetSize[];
  readonly actions?: (card: PlacedCard) => readonly HomeCardAction[];
  /** Asks the server again for what the synchronisation does not bring, when home is pulled down. */
  readonly renew?: () => unknown;
  /** Whether the card has nothing to show. What is still being read is not empty. */
  readonly isEmpty?: (get: Getter, card: PlacedCard) => boolean;
  /**
   * While empty it is hidden, unless the person wants to see it all the same: then, and right after it was added, the view
   * has to say that there is nothing.
   */
  readonly hidesWhenEmpty?: boolean;
  /** Sums it up for the phone's first screen, where it can stand then. Loaded when it does. */
  readonly glance?: () => Promise<GlanceOf>;
  /** Why its figure is what it is. */
  readonly explanation?: (get: Getter, card: PlacedCard) => Explanation | undefined;
  /** What the explanation offers to do about it. */
  readonly explanationStep?: (get: Getter, card: PlacedCard) => ExplanationStep | undefined;
}
