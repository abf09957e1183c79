/*
 * Fills the class registry with the engine's own controls once it is imported; it exports nothing.
 * Layouts can then name these classes in `is` or `runtime`.
 */
import { Box } from '../controls/Box.ts';
import { Button } from '../controls/Button.ts';
import { CheckBox } from '../controls/CheckBox.ts';
import { HBox } from '../controls/HBox.ts';
import { Image } from '../controls/Image.ts';
import { List } from '../controls/List.ts';
import { Panel } from '../controls/Panel.ts';
import { ProgressBar } from '../controls/ProgressBar.ts';
import { Radio } from '../controls/Radio.ts';
import { RadioGroup } from '../controls/RadioGroup.ts';
import { Slider } from '../controls/Slider.ts';
import { Tab } from '../controls/Tab.ts';
import { VBox } from '../controls/VBox.ts';
import { ViewStack } from '../controls/ViewStack.ts';
import { BitmapLabel } from '../text/BitmapLabel.ts';
import { Label } from '../text/Label.ts';
import { RichText } from '../text/RichText.ts';
import { TextInput } from '../text/TextInput.ts';
import { registerClass } from './classes.ts';
import { View } from './View.ts';

/** What every layout may use. The game puts its own in their place by registering them under the same name. */
const controls = {
  BitmapLabel,
  Box,
  Button,
  CheckBox,
  HBox,
  Image,
  Label,
  List,
  Panel,
  ProgressBar,
  Radio,
  RadioGroup,
  RichText,
  Slider,
  Tab,
  TextInput,
  VBox,
  View,
  ViewStack,
};
// The keys above are the names that layouts write. Registering overwrites, so a game class must
// come after this loop to win. It must also use the bare name: `game.Box` would leave a lookup of
// `Box` with the engine's class.
for (const [name, type] of Object.entries(controls)) registerClass(name, type);
