import { type Id, lowBits } from '#game/kyr/netconnection/Id';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';

/** The name of a player or a guild, with its server before it if that isn't the player's own. */
export function getPlatformName(name: string, id: Id = 0, isGuild = false): string {
  if (!id) return name;
  const bits = lowBits(id);
  const zone = isGuild ? (bits >>> 11) & 0x1fff : bits & 0x1fff;
  const platform = isGuild ? bits >>> 24 : (bits >>> 13) & 0xff;
  const { data } = MyLogicData;
  return platform === data?.PfID && zone === data.PlatForm?.zoneid ? name : `[S${platform}.${zone}]${name}`;
}
