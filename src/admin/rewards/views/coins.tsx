import { useCoins } from '#features/wallet/index.ts';

/** An amount of coins in a list; whoever hides amounts sees none. */
export const Coins = ({ coins }: { coins: number }) => (
  <bdi className="font-bold text-primary">{useCoins()(coins * 10)}</bdi>
);
